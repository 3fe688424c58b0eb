import { Button, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { isValidAmount } from '../../../../../common/office/values/amounts';
import { paymentChanges, paymentQueries } from '../../../../api/payments';
import { AdvanceFields } from '../../../../shared/orders/payments/AdvanceFields';
import { NO_ADVANCE } from '../../../../shared/orders/payments/advance';

/** Records what the customer paid before delivery. */
export function AdvanceForm({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const [advance, setAdvance] = useState(NO_ADVANCE);
  const { gateway, amount, reference } = advance;

  const { data: payments } = useQuery(paymentQueries.list(orderId));
  const { press, isPending, error } = useChange(paymentChanges.create, {
    onDone: () => setAdvance({ ...NO_ADVANCE, gateway }),
  });
  const record = () =>
    press({
      order_id: orderId,
      gateway,
      amount: amount.trim(),
      kind: 'advance',
      txn_ref: reference.trim() || undefined,
      known: payments?.map(({ id }) => id) ?? [],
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
        disabled={!isValidAmount(amount) || !payments}
        loading={isPending}
        onClick={record}
      >
        {t('payments.record')}
      </Button>
      <FailureAlert error={error} />
    </Stack>
  );
}
