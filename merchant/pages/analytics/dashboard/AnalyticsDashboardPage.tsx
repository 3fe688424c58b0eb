import { Button, SimpleGrid, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useDeferredValue } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { PageHead } from '../../../../common/office/PageHead';
import { analyticsQueries } from '../../../api/figures/analytics';
import { ApplyForm } from '../../../shared/analytics/ApplyForm';
import { RangeFields } from '../../../shared/analytics/RangeFields';
import { isRangeRefused, RangeRefused } from '../../../shared/analytics/refusedRange';
import { NO_RANGE, useAppliedFields } from '../../../shared/analytics/useAppliedFields';
import { MyDashboardCards } from './cards/MyDashboardCards';
import { DistrictMapWidget } from './map/DistrictMapWidget';
import { OrdersBySourceStatusCard } from './OrdersBySourceStatusCard';
import { OverviewCard } from './OverviewCard';
import { ActivityWidget } from './widgets/ActivityWidget';
import { BusinessIntelligenceWidget } from './widgets/BusinessIntelligenceWidget';
import { CustomersTeamWidget } from './widgets/CustomersTeamWidget';
import { EstimatedProfitWidget } from './widgets/EstimatedProfitWidget';
import { MarketingWidget } from './widgets/MarketingWidget';
import { OperationsWidget } from './widgets/OperationsWidget';
import { ProductsWidget } from './widgets/ProductsWidget';

/** Key figures, charts and reports, all for the same date range. Without one, the service applies its default. */
export default function AnalyticsDashboardPage() {
  const { t } = useTranslation();
  const range = useAppliedFields(NO_RANGE);
  const overview = useQuery(analyticsQueries.overview(range.applied));
  const orders = useQuery(analyticsQueries.sourceStatus(range.applied));
  // Renders the key figures first; the charts and the map would delay them on slow phones.
  const showsAllCards = useDeferredValue(true, false);
  const failed = [overview, orders].filter(({ isError }) => isError);
  const isRefused = failed.some(({ error }) => isRangeRefused(error));

  return (
    <Stack className="crm-page">
      <PageHead title={t('analytics.title')} note={t('analytics.subtitle')}>
        <Button component={Link} to="/analytics/net-profit">
          {t('analytics.openNetProfit')}
        </Button>
        <Button component={Link} to="/reports/classic">
          {t('analytics.openClassic')}
        </Button>
        <Button component={Link} to="/accounting/ad-spend">
          {t('analytics.openAdSpend')}
        </Button>
      </PageHead>
      <ApplyForm fields={range} isSticky>
        <RangeFields {...range} />
      </ApplyForm>
      <FailureAlert
        error={failed[0]?.error}
        onRetry={isRefused ? undefined : () => Promise.all(failed.map((query) => query.refetch()))}
      />
      <RangeRefused value>
        <MyDashboardCards range={range.applied} />
        <OverviewCard overview={overview.data} isLoading={overview.isLoading} />
        <OrdersBySourceStatusCard orders={orders.data} isLoading={orders.isLoading} />
        {showsAllCards && (
          <>
            <ProductsWidget range={range.applied} />
            <SimpleGrid cols={{ base: 1, md: 2 }}>
              <OperationsWidget range={range.applied} />
              <CustomersTeamWidget range={range.applied} />
            </SimpleGrid>
            <ActivityWidget range={range.applied} />
            <MarketingWidget range={range.applied} />
            <EstimatedProfitWidget range={range.applied} />
            <DistrictMapWidget range={range.applied} />
            <BusinessIntelligenceWidget />
          </>
        )}
      </RangeRefused>
    </Stack>
  );
}
