import { Button, Stack, Text } from '@mantine/core';
import { type FormEvent, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { isPlainDecimal } from '../../../../../common/office/values/amounts';
import { useKeptState } from '../../../../../common/session/useKeptState';
import { useKeptWish } from '../../../../../common/session/useKeptWish';
import { paymentChanges } from '../../../../api/orders/payments';
import { AdvanceFields } from '../../../../shared/orders/payments/AdvanceFields';
import { NO_ADVANCE } from '../../../../shared/orders/payments/advance';
import { useTellUnpaid } from './useTellUnpaid';

/** Records what the customer paid before delivery. */
export function AdvanceForm({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const name = `payment ${orderId}`;
  const [advance, setAdvance] = useKeptState(name, NO_ADVANCE);
  const { gateway, amount, reference } = advance;
  const sent = useRef(advance);

  const { press, isPending, error } = useChange(paymentChanges.create, {
    isForm: 'staysOpen',
    wish: useKeptWish(() => name),
    onLateFailure: useTellUnpaid(orderId),
    onDone: () =>
      // What has been typed meanwhile is the next payment.
      setAdvance((now) => (now === sent.current ? { ...NO_ADVANCE, gateway } : now)),
  });

  function record(event: FormEvent) {
    event.preventDefault();
    sent.current = advance;
    press({
      order_id: orderId,
      gateway,
      amount: amount.trim(),
      kind: 'advance',
      txn_ref: reference.trim() || undefined,
    });
  }

  return (
    <Stack component="form" gap="sm" onSubmit={record}>
      <Text size="sm" fw={600}>
        {t('payments.recordAdvance')}
      </Text>
      <AdvanceFields value={advance} onChange={setAdvance} />
      <Button
        type="submit"
        variant="light"
        color="teal"
        disabled={!isPlainDecimal(amount)}
        loading={isPending}
      >
        {t('payments.record')}
      </Button>
      <FailureAlert error={error} />
    </Stack>
  );
}
