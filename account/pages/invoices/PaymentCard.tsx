import { Alert, Button, Card, Group, Select, Text, Title } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../common/FailureAlert';
import type { BillingInvoice, PaymentCalls } from '../../api/billing';
import { useTexts } from '../../frame/i18n';
import { LoadState } from '../../shared/LoadState';
import { leaveFor } from '../../shared/leaveFor';
import { useActions } from '../../shared/useActions';
import { useLoaded } from '../../shared/useLoaded';

const BANK_TRANSFER = 'bank_transfer';

interface PaymentCardProps {
  calls: PaymentCalls;
  onVerified(invoice: BillingInvoice): void;
}

export function PaymentCard({ calls, onVerified }: PaymentCardProps) {
  const t = useTexts();
  const gateways = useLoaded(calls.gateways);
  const { busy, failure, run } = useActions();
  const [method, setMethod] = useState<string | null>(null);
  const [instructions, setInstructions] = useState('');
  const [isTransfer, setIsTransfer] = useState(false);

  const pay = () =>
    run('pay', async () => {
      if (!method) return;
      const { redirect_url, instructions: text, gateway_token = '' } = await calls.pay(method);
      if (redirect_url && redirect_url !== window.location.href) await leaveFor(redirect_url);
      if (text) setInstructions(text);
      // Somebody has to see the money arrive first.
      if (method === BANK_TRANSFER) setIsTransfer(true);
      else onVerified(await calls.verify(method, { gateway_token }));
    });

  return (
    <Card withBorder>
      <Title order={2} size="h4" mb="sm">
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
      {instructions && (
        <Alert color="blue" mt="md">
          <Text style={{ whiteSpace: 'pre-line' }}>{instructions}</Text>
          {isTransfer && <Text size="sm">{t('invoices.bankPending')}</Text>}
        </Alert>
      )}
    </Card>
  );
}
