import { Button, Stack, Text } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { isValidAmount } from '../../../../../common/office/values/amounts';
import { paymentChanges } from '../../../../api/orders/payments';
import { AdvanceFields } from '../../../../shared/orders/payments/AdvanceFields';
import { NO_ADVANCE } from '../../../../shared/orders/payments/advance';

/** Records what the customer paid before delivery. */
export function AdvanceForm({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const [advance, setAdvance] = useState(NO_ADVANCE);
  const { gateway, amount, reference } = advance;

  const { press, isPending, error } = useChange(paymentChanges.create, {
    isForm: true,
    onDone: () => setAdvance({ ...NO_ADVANCE, gateway }),
  });
  const record = () =>
    press({
      order_id: orderId,
      gateway,
      amount: amount.trim(),
      kind: 'advance',
      txn_ref: reference.trim() || undefined,
    });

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
        onClick={record}
      >
        {t('payments.record')}
      </Button>
      <FailureAlert error={error} />
    </Stack>
  );
}
