import { Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { linkPayment, listPayments, paymentKeys } from '../../../../api/payments';
import { LinkPaymentFields } from '../../../../shared/orders/payments/LinkPaymentFields';
import { IdChoices } from '../IdChoices';
import { touchedByPayments } from '../touched';
import type { PaymentFormProps } from './PaymentsPanel';

/** Gives the order a payment that arrived without one. */
export function LinkPaymentForm({ orderId, onFailure }: PaymentFormProps) {
  const [paymentId, setPaymentId] = useState('');
  const { data: all = [] } = useQuery({ queryKey: paymentKeys.list(), queryFn: () => listPayments() });
  const unmatched = all.filter((payment) => payment.order_id == null);
  const { mutate, isPending } = useSentChange(() => linkPayment(Number(paymentId), orderId), {
    touches: touchedByPayments(orderId),
    onFailure,
    onDone: () => setPaymentId(''),
  });
  return (
    <div>
      <LinkPaymentFields
        count={unmatched.length}
        input={{ value: paymentId, onChange: (event) => setPaymentId(event.currentTarget.value) }}
        button={{
          disabled: !paymentId.trim() || !Number.isFinite(Number(paymentId)),
          loading: isPending,
          onClick: () => mutate(),
        }}
      />
      {unmatched.length > 0 && (
        <Text size="sm" c="dimmed" mt="xs">
          <Ltr>
            <IdChoices
              choices={unmatched.map(({ id, gateway, amount }) => ({ id, text: `${gateway} · ${amount}` }))}
              onChoose={setPaymentId}
            />
          </Ltr>
        </Text>
      )}
    </div>
  );
}
