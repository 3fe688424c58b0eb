import { Alert, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../../common/office/PageCard';
import { QueryErrorAlert } from '../../../../../common/office/QueryErrorAlert';
import { getPaymentMatch, listPayments, type Payment, paymentKeys } from '../../../../api/payments';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { PaymentMatchBadge } from '../../../../shared/orders/payments/PaymentMatchBadge';
import { PaymentMatchFigures } from '../../../../shared/orders/payments/PaymentMatchFigures';
import { AdvanceForm } from './AdvanceForm';
import { LinkPaymentForm } from './LinkPaymentForm';
import { PaymentsTable } from './PaymentsTable';
import { RefundForm } from './RefundForm';

export interface PaymentFormProps {
  orderId: number;
  /** Null takes back what was reported before. */
  onFailure: (message: string | null) => void;
}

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
    <PageCard title={t('payments.title')} end={match.data && <PaymentMatchBadge match={match.data} />}>
      <Stack gap="md">
        {failure && <Alert color="red">{failure}</Alert>}
        {match.error && <QueryErrorAlert error={match.error} />}
        {match.data && <PaymentMatchFigures match={match.data} />}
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
