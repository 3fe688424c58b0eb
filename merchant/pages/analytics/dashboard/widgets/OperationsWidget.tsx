import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../../common/office/PageCard';
import { type AnalyticsPeriod, analyticsQueries } from '../../../../api/figures/analytics';
import { ReportLoaded } from '../../../../shared/analytics/ReportLoaded';
import { BottleneckTable } from '../../shared/BottleneckTable';

/** Bottlenecks in order processing. Hidden if the service doesn't report them. */
export function OperationsWidget({ range }: { range: AnalyticsPeriod }) {
  const { t } = useTranslation();
  const operations = useQuery(analyticsQueries.operations(range));
  if (operations.isSuccess && !operations.data.bottleneck_radar) return null;
  return (
    <PageCard title={t('analytics.ana03.title')}>
      <ReportLoaded query={operations}>{(report) => <BottleneckTable {...report} />}</ReportLoaded>
    </PageCard>
  );
}
