import { Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../../common/office/PageCard';
import { AdvanceFields } from '../../payments/AdvanceFields';
import { LinkPaymentFields } from '../../payments/LinkPaymentFields';
import { PaymentMatchBadge } from '../../payments/PaymentMatchBadge';
import { PaymentMatchFigures } from '../../payments/PaymentMatchFigures';
import { advanceAmount, matchAdvance } from '../draft/orderDraft';
import { useDraftField, useOrderDraft } from '../draft/useOrderDraft';
import { usePrice } from './usePrice';

/** The payments that will be saved with the order. */
export function PaymentsPreview() {
  const { t } = useTranslation();
  return (
    <PageCard title={t('payments.title')} end={<MatchBadge />}>
      <Stack>
        <MatchFigures />
        <AdvancePayment />
        <LinkedPayments />
        {/* Payments can only be linked to a saved order. */}
        <LinkPaymentFields count={0} input={{ disabled: true }} button={{ disabled: true }} />
      </Stack>
    </PageCard>
  );
}

function useMatch() {
  const { total, paid } = usePrice();
  return matchAdvance(total, paid);
}

const MatchBadge = () => <PaymentMatchBadge match={useMatch()} />;
const MatchFigures = () => <PaymentMatchFigures match={useMatch()} />;

function AdvancePayment() {
  const { t } = useTranslation();
  const [advance, setAdvance] = useDraftField('advance');
  return (
    <Stack gap="xs">
      <Text size="sm" fw={600}>
        {t('payments.recordAdvance')}
      </Text>
      <AdvanceFields value={advance} onChange={(changes) => setAdvance({ ...advance, ...changes })} />
      <Text size="xs" c="dimmed">
        {t('payments.createAdvanceHint')}
      </Text>
    </Stack>
  );
}

function LinkedPayments() {
  const { t } = useTranslation();
  const isPaying = useOrderDraft((draft) => advanceAmount(draft.advance) > 0);
  return (
    <div>
      <Text size="sm" fw={600}>
        {t('payments.linkedPayments')}
      </Text>
      <Text size="sm" c="dimmed">
        {t(isPaying ? 'payments.createAdvancePending' : 'payments.noPayments')}
      </Text>
    </div>
  );
}
