import { Button, Group, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { isValidAmount } from '../../../../../common/office/values/amounts';
import { type Payment, refundPayment } from '../../../../api/payments';
import { touchedByPayments } from '../touched';
import type { PaymentFormProps } from './PaymentsPanel';

interface RefundFormProps extends PaymentFormProps {
  payment: Payment;
  onClose: () => void;
}

/** Gives a payment back, as a whole or in part. */
export function RefundForm({ payment, orderId, onFailure, onClose }: RefundFormProps) {
  const { t } = useTranslation();
  const [amount, setAmount] = useState(payment.amount);
  const [reason, setReason] = useState('');
  const { mutate, isPending } = useSentChange(
    () => refundPayment(payment.id, { amount: amount.trim(), reason: reason.trim() }),
    { touches: touchedByPayments(orderId), onFailure, onDone: onClose },
  );
  return (
    <Stack gap="sm">
      <Text size="sm" fw={600}>
        {t('payments.refundTitle', { id: payment.id })}
      </Text>
      <SimpleGrid cols={2} spacing="sm">
        <TextInput
          label={t('payments.amount')}
          inputMode="decimal"
          value={amount}
          onChange={(event) => setAmount(event.currentTarget.value)}
        />
        <TextInput
          label={t('payments.refundReason')}
          value={reason}
          onChange={(event) => setReason(event.currentTarget.value)}
        />
      </SimpleGrid>
      <Group gap="xs">
        <Button
          variant="light"
          color="orange"
          disabled={!isValidAmount(amount) || !reason.trim()}
          loading={isPending}
          onClick={() => mutate()}
        >
          {t('payments.submitRefund')}
        </Button>
        <Button onClick={onClose}>{t('payments.cancel')}</Button>
      </Group>
    </Stack>
  );
}
