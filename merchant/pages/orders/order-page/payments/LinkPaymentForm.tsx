import { Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { paymentChanges, paymentQueries } from '../../../../api/orders/payments';
import { LinkPaymentFields } from '../../../../shared/orders/payments/LinkPaymentFields';
import { parseRecordId } from '../../../../shared/parseRecordId';
import { IdChoices } from '../IdChoices';

/** Links the order to a payment that was received without one. */
export function LinkPaymentForm({ orderId }: { orderId: number }) {
  const [paymentId, setPaymentId] = useState('');
  const payments = useQuery(paymentQueries.list());
  const unmatched = (payments.data ?? []).filter((payment) => payment.order_id == null);
  const { press, isPending, error } = useChange(paymentChanges.link, {
    onDone: () => setPaymentId(''),
  });

  function link(event: FormEvent) {
    event.preventDefault();
    press({ id: parseRecordId(paymentId), order_id: orderId });
  }

  return (
    <form onSubmit={link}>
      <LinkPaymentFields
        count={unmatched.length}
        input={{ value: paymentId, onChange: (event) => setPaymentId(event.currentTarget.value) }}
        button={{
          type: 'submit',
          disabled: !parseRecordId(paymentId),
          loading: isPending,
        }}
      />
      <FailureAlert error={error} />
      <FailureAlert error={payments.error} onRetry={() => void payments.refetch()} />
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
    </form>
  );
}
