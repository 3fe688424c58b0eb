import { Alert, Button, Card, Group, Select, Stack, Text, Title } from '@mantine/core';
import { useRef, useState } from 'react';
import { isRefusal } from '../../../common/calls/sendOnce';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import type { BillingInvoice, PaymentCalls } from '../../api/billing';
import { useTexts } from '../../frame/i18n';
import { LoadState } from '../../shared/LoadState';
import { redirectTo } from '../../shared/redirectTo';
import { useActions } from '../../shared/useActions';
import { type Loaded, useLoaded } from '../../shared/useLoaded';

const BANK_TRANSFER = 'bank_transfer';

interface PaymentCardProps {
  calls: PaymentCalls;
  onVerified(invoice: BillingInvoice): void;
  /** Reloads the invoice, also after a failure: it may be paid by now. */
  onSettled: Loaded<BillingInvoice>['reload'];
}

export function PaymentCard({ calls, onVerified, onSettled }: PaymentCardProps) {
  const t = useTexts();
  const gateways = useLoaded(calls.gateways);
  const { busy, failure, run } = useActions({ reload: onSettled });
  /** Verifies a payment whose result is unknown. Repeated before a new payment starts, to avoid paying twice. */
  const verification = useRef<(() => Promise<BillingInvoice>) | null>(null);
  const [method, setMethod] = useState<string | null>(null);
  /** Instructions from the gateway, shown while their method is selected. */
  const [gatewayNote, setGatewayNote] = useState({ method: '', instructions: '' });

  async function start(gateway: string): Promise<typeof verification.current> {
    const { redirect_url, instructions, gateway_token = '' } = await calls.pay(gateway);
    if (redirect_url && redirect_url !== window.location.href) await redirectTo(redirect_url);
    if (instructions) setGatewayNote({ method: gateway, instructions });
    // A bank transfer can't be verified at once: staff confirm it when the money arrives.
    return gateway === BANK_TRANSFER ? null : () => calls.verify(gateway, { gateway_token });
  }

  const pay = () =>
    run('pay', async () => {
      if (!method) return;
      verification.current ??= await start(method);
      try {
        const invoice = await verification.current?.();
        verification.current = null;
        if (invoice) onVerified(invoice);
      } catch (error) {
        if (isRefusal(error)) verification.current = null;
        throw error;
      }
    });

  return (
    <Card withBorder>
      <Stack gap="sm">
        <Title order={2} size="h4">
          {t('invoices.payTitle')}
        </Title>
        {gateways.data ? (
          <Group align="flex-end">
            <Select
              required
              flex={1}
              miw={200}
              label={t('invoices.paymentMethod')}
              placeholder={t('invoices.chooseMethod')}
              data={gateways.data.map(({ slug, name }) => ({ value: slug, label: name }))}
              value={method}
              onChange={setMethod}
            />
            <Button
              variant="filled"
              disabled={!method}
              loading={busy !== null}
              onClick={pay}
              data-testid="pay-now"
            >
              {t('invoices.payNow')}
            </Button>
          </Group>
        ) : (
          <LoadState of={gateways} />
        )}
        <FailureAlert error={failure} />
        {gatewayNote.method === method && (
          <Alert color="blue">
            <Text style={{ whiteSpace: 'pre-line' }}>{gatewayNote.instructions}</Text>
            {method === BANK_TRANSFER && <Text size="sm">{t('invoices.bankPending')}</Text>}
          </Alert>
        )}
      </Stack>
    </Card>
  );
}
