import { SimpleGrid } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../common/office/PageCard';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import type { OrdersBySourceStatus } from '../../../api/figures/analytics';
import { SteadyHeight } from '../../../shared/analytics/SteadyHeight';
import { OrdersBySourceTable, OrdersByStatusTable } from '../shared/orderCounts';

interface OrdersBySourceStatusCardProps {
  orders: OrdersBySourceStatus | undefined;
  isLoading: boolean;
}

/** Order counts by source and by status. */
export function OrdersBySourceStatusCard({ orders, isLoading }: OrdersBySourceStatusCardProps) {
  const { t } = useTranslation();
  return (
    <PageCard title={t('analytics.ana11')}>
      <SteadyHeight isLoading={isLoading}>
        {isLoading && <ListMessage kind="loading" text={t('analytics.loading')} />}
        {orders && (
          <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="xl" style={{ alignItems: 'start' }}>
            <OrdersBySourceTable {...orders} />
            <OrdersByStatusTable {...orders} />
          </SimpleGrid>
        )}
      </SteadyHeight>
    </PageCard>
  );
}
