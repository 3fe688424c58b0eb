import { Button, Stack, Text } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { isPlainDecimal } from '../../../../../common/office/values/amounts';
import { paymentChanges } from '../../../../api/orders/payments';
import { AdvanceFields } from '../../../../shared/orders/payments/AdvanceFields';
import { NO_ADVANCE } from '../../../../shared/orders/payments/advance';
import { useTellUnpaid } from './useTellUnpaid';

/** Records what the customer paid before delivery. */
export function AdvanceForm({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const [sent, setSent] = useState(NO_ADVANCE);
  /** A failed payment in whose place the next one stands already: nobody would know which is missing. */
  const [missing, setMissing] = useState<string>();
  const form = useRecordForm({
    record: NO_ADVANCE,
    change: paymentChanges.create,
    staysOpen: true,
    input: (_, { gateway, amount, reference }) => ({
      order_id: orderId,
      gateway,
      amount: amount.trim(),
      kind: 'advance' as const,
      txn_ref: reference.trim() || undefined,
    }),
    onSaved: () => form.set({ gateway }),
    onFailure: () =>
      setMissing(
        amount === sent.amount && reference === sent.reference
          ? undefined
          : [sent.amount, sent.reference].filter(Boolean).join(' · '),
      ),
    onLateFailure: useTellUnpaid(orderId),
  });
  const { gateway, amount, reference } = form.values;

  function record(event: FormEvent) {
    event.preventDefault();
    if (!form.isPending) setSent(form.values);
    form.submit();
  }

  return (
    <Stack component="form" gap="sm" onSubmit={record}>
      <Text size="sm" fw={600}>
        {t('payments.recordAdvance')}
      </Text>
      <AdvanceFields value={form.values} onChange={form.set} />
      <Button
        type="submit"
        variant="light"
        color="teal"
        disabled={!isPlainDecimal(amount)}
        loading={form.isPending}
      >
        {t('payments.record')}
      </Button>
      <FailureAlert title={missing} error={form.error} />
    </Stack>
  );
}
