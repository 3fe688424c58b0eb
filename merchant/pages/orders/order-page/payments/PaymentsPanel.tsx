import { Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../../common/office/PageCard';
import { type Payment, paymentQueries } from '../../../../api/orders/payments';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { PaymentMatchBadge } from '../../../../shared/orders/payments/PaymentMatchBadge';
import { PaymentMatchFigures } from '../../../../shared/orders/payments/PaymentMatchFigures';
import { ScrollIntoView } from '../../../../shared/ScrollIntoView';
import { AdvanceForm } from './AdvanceForm';
import { LinkPaymentForm } from './LinkPaymentForm';
import { PaymentsTable } from './PaymentsTable';
import { RefundForm } from './RefundForm';

/** Payment status of the order, with its payments. */
export function PaymentsPanel({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const [refunded, setRefunded] = useState<Payment | null>(null);
  const match = useQuery(paymentQueries.match(orderId));
  const payments = useQuery(paymentQueries.list(orderId));

  return (
    <PageCard title={t('payments.title')} end={match.data && <PaymentMatchBadge match={match.data} />}>
      <Stack gap="md">
        <Loaded query={match}>{(data) => <PaymentMatchFigures match={data} />}</Loaded>
        <ShowIfPermitted code="feature.order_update">
          <AdvanceForm orderId={orderId} />
        </ShowIfPermitted>
        <Stack gap="xs">
          <Text size="sm" fw={600}>
            {t('payments.linkedPayments')}
          </Text>
          <Loaded query={payments}>
            {(data) => <PaymentsTable payments={data} onRefund={setRefunded} />}
          </Loaded>
        </Stack>
        <ShowIfPermitted code="feature.order_update">
          {refunded && (
            <ScrollIntoView id={refunded.id}>
              <RefundForm
                key={refunded.id}
                orderId={orderId}
                payment={refunded}
                onClose={() => setRefunded(null)}
              />
            </ScrollIntoView>
          )}
          <LinkPaymentForm orderId={orderId} />
        </ShowIfPermitted>
      </Stack>
    </PageCard>
  );
}
