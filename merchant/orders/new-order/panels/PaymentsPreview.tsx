/*
 * Shows, beside an order that is still a draft, how the advance typed in compares with the order's
 * total. The badge and the figures both pass the total and the paid sum from usePrice to
 * matchAdvance, so the two agree without sharing state of their own. The advance fields read and
 * write the order draft directly, and the line about linked payments follows that same draft. This
 * card has no button to save with: what is typed stays in the draft.
 */
import { Badge, Button, Group, Select, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { formatAmountTrimmed } from '../../../api/amounts';
import { PAYMENT_GATEWAY_OPTIONS, paymentMatchColor } from '../../../api/payments';
import { FactLine } from '../../../shared/FactLine';
import { PageCard } from '../../../shared/PageCard';
import { type Advance, advancePaid, matchAdvance } from '../draft/orderDraft';
import { useDraftField, useOrderDraft } from '../draft/useOrderDraft';
import { usePrice } from './usePrice';

/** The payments that the order will start with. */
export function PaymentsPreview() {
  const { t } = useTranslation();
  return (
    <PageCard title={t('payments.title')} end={<MatchBadge />}>
      <Stack>
        <MatchFigures />
        <AdvanceFields />
        <LinkedPayments />
        <UnmatchedPayments />
      </Stack>
    </PageCard>
  );
}

/**
 * The status from matchAdvance picks the colour and the end of the translation key alike. A new
 * status therefore needs a text under payments.match as well as a colour.
 */
function MatchBadge() {
  const { t } = useTranslation();
  const { total, paid } = usePrice();
  const { status } = matchAdvance(total, paid);
  return (
    <Badge size="lg" color={paymentMatchColor(status)}>
      {t(`payments.match.${status}`)}
    </Badge>
  );
}

/**
 * Total and paid are the inputs; delta, remaining and overpayment come out of one matchAdvance
 * call, so the three can't disagree with each other or with the badge.
 */
function MatchFigures() {
  const { t } = useTranslation();
  const { total, paid } = usePrice();
  const { delta, remaining, overpayment } = matchAdvance(total, paid);
  return (
    <Stack gap={4}>
      <FactLine label={t('payments.orderTotal')}>{formatAmountTrimmed(total)}</FactLine>
      <FactLine label={t('payments.paidTotal')}>{formatAmountTrimmed(paid)}</FactLine>
      <FactLine label={t('payments.delta')}>{formatAmountTrimmed(delta)}</FactLine>
      <FactLine label={t('payments.remaining')}>{formatAmountTrimmed(remaining)}</FactLine>
      <FactLine label={t('payments.overpayment')}>{formatAmountTrimmed(overpayment)}</FactLine>
    </Stack>
  );
}

/**
 * The fields keep no local copy. The amount is held in the draft as the text that was typed, so a
 * half-written number such as "12." isn't reformatted between two keystrokes.
 */
function AdvanceFields() {
  const { t } = useTranslation();
  const [advance, setAdvance] = useDraftField('advance');
  // Merges into the whole advance, because the setter receives the complete object. With {
  // gateway: 'bkash', amount: '', reference: 'A1' }, a change of { amount: '500' } keeps the
  // gateway and the reference; passing the change alone would lose both.
  const change = (changes: Partial<Advance>) => setAdvance({ ...advance, ...changes });
  return (
    <Stack gap="xs">
      <Text size="sm" fw={600}>
        {t('payments.recordAdvance')}
      </Text>
      <SimpleGrid cols={3} spacing="sm">
        <Select
          allowDeselect={false}
          label={t('payments.gateway')}
          data={PAYMENT_GATEWAY_OPTIONS}
          value={advance.gateway}
          onChange={(gateway) => change({ gateway: gateway ?? 'bkash' })}
        />
        <TextInput
          data-field="advance"
          label={t('payments.amount')}
          placeholder="0.0000"
          inputMode="decimal"
          autoComplete="off"
          value={advance.amount}
          onChange={(event) => change({ amount: event.currentTarget.value })}
        />
        <TextInput
          label={t('payments.txnRef')}
          autoComplete="off"
          value={advance.reference}
          onChange={(event) => change({ reference: event.currentTarget.value })}
        />
      </SimpleGrid>
      <Text size="xs" c="dimmed">
        {t('payments.createAdvanceHint')}
      </Text>
    </Stack>
  );
}

function LinkedPayments() {
  const { t } = useTranslation();
  // Reduces the advance to a yes or no. Above 0 the text says that a payment is pending, and at 0
  // that there are none.
  const isPaying = useOrderDraft((draft) => advancePaid(draft.advance) > 0);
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

/** Payments are linked once the order is there. */
function UnmatchedPayments() {
  // Nothing is fetched here: the count is fixed at 0, and the field and the button stay disabled.
  const { t } = useTranslation();
  return (
    <Stack gap="xs">
      <div>
        <Text size="sm" fw={600}>
          {t('payments.linkOrphan')}
        </Text>
        <Text size="sm" c="dimmed">
          {t('payments.linkOrphanHint', { count: 0 })}
        </Text>
      </div>
      <Group gap="xs" align="flex-end" wrap="nowrap">
        <TextInput
          disabled
          flex={1}
          label={t('payments.orphanPayment')}
          placeholder={t('payments.selectOrphan')}
        />
        <Button disabled>{t('payments.link')}</Button>
      </Group>
    </Stack>
  );
}
