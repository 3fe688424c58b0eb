/*
 * Records an advance payment for an order that already exists. The three fields live in local
 * state, and usePaymentChange gets the request to send together with what to do once it has
 * succeeded. The button stays disabled until there is a gateway and a valid amount.
 */
import { Button, Select, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { isValidAmount } from '../../../api/amounts';
import { createPayment, PAYMENT_GATEWAY_OPTIONS } from '../../../api/payments';
import { type PaymentFormProps, usePaymentChange } from './usePaymentChange';

/** Records what the customer paid before delivery. */
export function AdvanceForm(props: PaymentFormProps) {
  const { t } = useTranslation();
  // Null is possible because the Select lets its choice be taken back. The button is then
  // disabled, so the empty gateway in the request below is there for the type and isn't sent.
  const [gateway, setGateway] = useState<string | null>('bkash');
  const [amount, setAmount] = useState('');
  const [reference, setReference] = useState('');

  // The amount goes out as trimmed text, not as a number, which avoids rounding. A blank reference
  // is left out.
  const { mutate, isPending } = usePaymentChange(
    props,
    () =>
      createPayment({
        order_id: props.orderId,
        gateway: gateway ?? '',
        amount: amount.trim(),
        kind: 'advance',
        txn_ref: reference.trim() || undefined,
      }),
    () => {
      // Clears what belongs to one payment and keeps the gateway for the next.
      setAmount('');
      setReference('');
    },
  );

  return (
    <Stack gap="sm">
      <Text size="sm" fw={600}>
        {t('payments.recordAdvance')}
      </Text>
      <SimpleGrid cols={3} spacing="sm">
        <Select
          label={t('payments.gateway')}
          data={PAYMENT_GATEWAY_OPTIONS}
          value={gateway}
          onChange={setGateway}
        />
        <TextInput
          label={t('payments.amount')}
          placeholder="0.0000"
          inputMode="decimal"
          value={amount}
          onChange={(event) => setAmount(event.currentTarget.value)}
        />
        <TextInput
          label={t('payments.txnRef')}
          value={reference}
          onChange={(event) => setReference(event.currentTarget.value)}
        />
      </SimpleGrid>
      <Button
        variant="light"
        color="teal"
        disabled={!gateway || !isValidAmount(amount)}
        loading={isPending}
        onClick={() => mutate()}
      >
        {t('payments.record')}
      </Button>
    </Stack>
  );
}
