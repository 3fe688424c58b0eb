import { Button, Group, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { linkPayment, listPayments, paymentKeys } from '../../../api/payments';
import { Ltr } from '../../../shared/Ltr';
import { type PaymentFormProps, usePaymentChange } from './usePaymentChange';

/** Gives the order a payment that arrived without one. */
export function LinkPaymentForm(props: PaymentFormProps) {
  const { t } = useTranslation();
  const [paymentId, setPaymentId] = useState('');
  const { data: all = [] } = useQuery({ queryKey: paymentKeys.list(), queryFn: () => listPayments() });
  const unmatched = all.filter((payment) => payment.order_id == null);
  const { mutate, isPending } = usePaymentChange(
    props,
    () => linkPayment(Number(paymentId), props.orderId),
    () => setPaymentId(''),
  );
  return (
    <Stack gap="xs">
      <div>
        <Text size="sm" fw={600}>
          {t('payments.linkOrphan')}
        </Text>
        <Text size="sm" c="dimmed">
          {t('payments.linkOrphanHint', { count: unmatched.length })}
        </Text>
      </div>
      <Group gap="xs" align="flex-end" wrap="nowrap">
        <TextInput
          flex={1}
          label={t('payments.orphanPayment')}
          placeholder={t('payments.selectOrphan')}
          inputMode="numeric"
          value={paymentId}
          onChange={(event) => setPaymentId(event.currentTarget.value)}
        />
        <Button
          variant="light"
          color="teal"
          disabled={!paymentId.trim() || !Number.isFinite(Number(paymentId))}
          loading={isPending}
          onClick={() => mutate()}
        >
          {t('payments.link')}
        </Button>
      </Group>
      {unmatched.length > 0 && (
        <Text size="sm" c="dimmed">
          <Ltr>
            {unmatched.map(({ id, gateway, amount }) => `#${id} · ${gateway} · ${amount}`).join(' · ')}
          </Ltr>
        </Text>
      )}
    </Stack>
  );
}
