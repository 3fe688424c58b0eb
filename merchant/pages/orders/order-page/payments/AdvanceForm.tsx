import { Button, Stack, Text } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { isValidAmount } from '../../../../../common/office/values/amounts';
import { createPayment } from '../../../../api/payments';
import { AdvanceFields } from '../../../../shared/orders/payments/AdvanceFields';
import { NO_ADVANCE } from '../../../../shared/orders/payments/advance';
import { touchedByPayments } from '../touched';
import type { PaymentFormProps } from './PaymentsPanel';

/** Records what the customer paid before delivery. */
export function AdvanceForm({ orderId, onFailure }: PaymentFormProps) {
  const { t } = useTranslation();
  const [advance, setAdvance] = useState(NO_ADVANCE);
  const { gateway, amount, reference } = advance;

  const { mutate, isPending } = useSentChange(
    () =>
      createPayment({
        order_id: orderId,
        gateway,
        amount: amount.trim(),
        kind: 'advance',
        txn_ref: reference.trim() || undefined,
      }),
    {
      touches: touchedByPayments(orderId),
      onFailure,
      onDone: () => setAdvance({ ...NO_ADVANCE, gateway }),
    },
  );

  return (
    <Stack gap="sm">
      <Text size="sm" fw={600}>
        {t('payments.recordAdvance')}
      </Text>
      <AdvanceFields value={advance} onChange={setAdvance} />
      <Button
        variant="light"
        color="teal"
        disabled={!isValidAmount(amount)}
        loading={isPending}
        onClick={() => mutate()}
      >
        {t('payments.record')}
      </Button>
    </Stack>
  );
}
