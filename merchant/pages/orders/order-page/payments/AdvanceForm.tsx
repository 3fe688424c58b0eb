import { Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFailure, FormFrame } from '../../../../../common/office/form/FormFrame';
import { SubmitButton } from '../../../../../common/office/form/SubmitButton';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { isPlainDecimal } from '../../../../../common/office/values/amounts';
import { paymentChanges } from '../../../../api/orders/payments';
import { AdvanceFields } from '../../../../shared/orders/payments/AdvanceFields';
import { NO_ADVANCE } from '../../../../shared/orders/payments/advance';
import { usePaymentFailureToast } from './usePaymentFailureToast';

/** Records what the customer paid before delivery. */
export function AdvanceForm({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NO_ADVANCE,
    change: paymentChanges.create,
    keepForNext: ['gateway'],
    input: (_, { gateway, amount, reference }) => ({
      order_id: orderId,
      gateway,
      amount: amount.trim(),
      kind: 'advance' as const,
      txn_ref: reference.trim() || undefined,
    }),
    onLateFailure: usePaymentFailureToast(orderId),
  });
  const isIncomplete = !isPlainDecimal(form.values.amount);

  return (
    <FormFrame isBare form={form} isIncomplete={isIncomplete}>
      <Stack gap="sm">
        <Text size="sm" fw={600}>
          {t('payments.recordAdvance')}
        </Text>
        <AdvanceFields value={form.values} onChange={form.set} />
        <SubmitButton variant="light" color="teal">
          {t('payments.record')}
        </SubmitButton>
        <FormFailure form={form} />
      </Stack>
    </FormFrame>
  );
}
