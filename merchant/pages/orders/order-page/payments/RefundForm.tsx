import { Button, Group, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { NumberField } from '../../../../../common/office/NumberField';
import { isPlainDecimal } from '../../../../../common/office/values/amounts';
import { type Payment, paymentChanges } from '../../../../api/orders/payments';
import { usePaymentFailureToast } from './usePaymentFailureToast';

interface RefundFormProps {
  orderId: number;
  payment: Payment;
  onClose: () => void;
}

/** Refunds a payment, fully or partially. */
export function RefundForm({ payment, orderId, onClose }: RefundFormProps) {
  const { t } = useTranslation();
  const [amount, setAmount] = useState(payment.amount);
  const [reason, setReason] = useState('');
  const { press, isPending, error } = useChange(paymentChanges.refund, {
    isForm: true,
    onDone: onClose,
    onLateFailure: usePaymentFailureToast(orderId),
  });
  function refund(event: FormEvent) {
    event.preventDefault();
    press({ id: payment.id, order_id: orderId, amount: amount.trim(), reason: reason.trim() });
  }
  return (
    <Stack component="form" gap="sm" onSubmit={refund}>
      <Text size="sm" fw={600}>
        {t('payments.refundTitle', { id: payment.id })}
      </Text>
      <SimpleGrid cols={2} spacing="sm">
        <NumberField label={t('payments.amount')} value={amount} onChange={setAmount} />
        <TextInput
          label={t('payments.refundReason')}
          value={reason}
          onChange={(event) => setReason(event.currentTarget.value)}
        />
      </SimpleGrid>
      <FailureAlert error={error} />
      <Group gap="xs">
        <Button
          type="submit"
          variant="light"
          color="orange"
          disabled={!isPlainDecimal(amount) || !reason.trim()}
          loading={isPending}
        >
          {t('payments.submitRefund')}
        </Button>
        <Button onClick={onClose}>{t('payments.cancel')}</Button>
      </Group>
    </Stack>
  );
}
