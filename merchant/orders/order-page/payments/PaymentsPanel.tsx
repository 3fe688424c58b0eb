import { Alert, Badge, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import {
  getPaymentMatch,
  listPayments,
  type Payment,
  type PaymentMatch,
  paymentKeys,
  paymentMatchColor,
} from '../../../api/payments';
import { ShowIfPermitted } from '../../../frame/Gates';
import { FactLine } from '../../../shared/FactLine';
import { PageCard } from '../../../shared/PageCard';
import { QueryErrorAlert } from '../../../shared/QueryErrorAlert';
import { AdvanceForm } from './AdvanceForm';
import { LinkPaymentForm } from './LinkPaymentForm';
import { PaymentsTable } from './PaymentsTable';
import { RefundForm } from './RefundForm';

/** How far the order is paid, and the payments behind it. */
export function PaymentsPanel({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const [failure, setFailure] = useState<string | null>(null);
  const [refunded, setRefunded] = useState<Payment | null>(null);
  const match = useQuery({
    queryKey: paymentKeys.match(orderId),
    queryFn: () => getPaymentMatch(orderId),
  });
  const payments = useQuery({
    queryKey: paymentKeys.list(orderId),
    queryFn: () => listPayments({ order_id: orderId }),
  });
  const form = { orderId, onFailure: setFailure };

  return (
    <PageCard title={t('payments.title')} end={match.data && <MatchBadge match={match.data} />}>
      <Stack gap="md">
        {failure && <Alert color="red">{failure}</Alert>}
        {match.error && <QueryErrorAlert error={match.error} />}
        {match.data && <MatchFigures match={match.data} />}
        <ShowIfPermitted code="feature.order_update">
          <AdvanceForm {...form} />
        </ShowIfPermitted>
        <Stack gap="xs">
          <Text size="sm" fw={600}>
            {t('payments.linkedPayments')}
          </Text>
          {payments.error && <QueryErrorAlert error={payments.error} />}
          {payments.data && <PaymentsTable payments={payments.data} onRefund={setRefunded} />}
        </Stack>
        <ShowIfPermitted code="feature.order_update">
          {refunded && (
            <RefundForm key={refunded.id} {...form} payment={refunded} onClose={() => setRefunded(null)} />
          )}
          <LinkPaymentForm {...form} />
        </ShowIfPermitted>
      </Stack>
    </PageCard>
  );
}

function MatchBadge({ match: { match_status: status } }: { match: PaymentMatch }) {
  const { t } = useTranslation();
  return (
    <Badge size="lg" color={paymentMatchColor(status)}>
      {t(`payments.match.${status}`, { defaultValue: status })}
    </Badge>
  );
}

function MatchFigures({ match }: { match: PaymentMatch }) {
  const { t } = useTranslation();
  return (
    <Stack gap={4}>
      <FactLine label={t('payments.orderTotal')}>{match.order_total}</FactLine>
      <FactLine label={t('payments.paidTotal')}>{match.paid_total}</FactLine>
      <FactLine label={t('payments.delta')}>{match.delta}</FactLine>
      <FactLine label={t('payments.remaining')}>{match.remaining}</FactLine>
      <FactLine label={t('payments.overpayment')}>{match.overpayment}</FactLine>
    </Stack>
  );
}
