import { Button, Card, Group, SimpleGrid, Text } from '@mantine/core';
import { ChangeButton } from '../../../../../common/office/calls/ChangeButton';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { showSuccessToast } from '../../../../../common/office/toasts';
import {
  type PaymentRun,
  type PayoutInstruction,
  paymentRunChanges,
} from '../../../../api/purchases/paymentRuns';
import { useTranslation } from '../../../../frame/useTranslation';
import { MoneyText } from '../../../../shared/MoneyText';
import { safeAddress } from '../../../../shared/safeAddress';
import { paymentMethodLabel } from '../../shared/billLabels';
import { TextLink, Warning } from './VendorWarnings';

/** Payouts to mobile wallets, which the user makes manually and confirms here. */
export const Payouts = ({ run }: { run: PaymentRun }) => (
  <SimpleGrid cols={{ base: 1, md: 2 }} spacing="sm">
    {run.payout_instructions.map((payout) => (
      <Payout key={payout.id} payout={payout} method={paymentMethodLabel(run.payment_method)} />
    ))}
  </SimpleGrid>
);

function Payout({ payout, method }: { payout: PayoutInstruction; method: string }) {
  const { t } = useTranslation();
  const { id, wallet, beneficiary_number, party_id, reference, status, qr_payload } = payout;
  const address = beneficiary_number ? safeAddress(payout.deep_link) : undefined;
  const confirm = useChange(paymentRunChanges.confirmPayout, {
    onDone: () => showSuccessToast(t('ap.payments.payoutConfirmed')),
  });
  return (
    <Card padding="md">
      <Text fw={600}>
        <Ltr>
          {wallet} → {beneficiary_number || t('ap.payments.noNumber')}
        </Ltr>
      </Text>
      {!beneficiary_number && (
        <Warning>
          {t('ap.payments.mobilePayoutCannotBank', { method })}{' '}
          <TextLink to={`/parties/${party_id}`}>
            {t('ap.payments.mobilePartyLink', { id: party_id })}
          </TextLink>
        </Warning>
      )}
      <Text fz={18} fw={700} w="fit-content">
        <MoneyText value={payout.amount} suffix="BDT" />
      </Text>
      <Text c="dimmed">{t('ap.payments.refStatus', { reference, status })}</Text>
      {qr_payload && (
        <Text size="xs" ff="monospace" dir="ltr" style={{ whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' }}>
          {qr_payload}
        </Text>
      )}
      <Group gap="sm" mt="sm">
        {address && (
          <Button component="a" href={address} target="_blank" rel="noreferrer">
            {t('ap.payments.openLink')}
          </Button>
        )}
        {status === 'pending' && (
          <ChangeButton change={confirm} input={id}>
            {t('ap.payments.confirmManual')}
          </ChangeButton>
        )}
      </Group>
    </Card>
  );
}
