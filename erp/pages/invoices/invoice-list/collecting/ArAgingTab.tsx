import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useChosenDay } from '../../../../../common/values/useToday';
import { agingQueries } from '../../../../api/sales/aging';
import { useTranslation } from '../../../../frame/useTranslation';
import { AgingReport } from '../../../../shared/aging/AgingReport';

export function ArAgingTab() {
  const { t } = useTranslation();
  const [asOf, setAsOf] = useChosenDay();
  const report = useQuery({ ...agingQueries.receivables(asOf), placeholderData: keepPreviousData });
  return (
    <AgingReport
      asOf={asOf}
      onAsOf={setAsOf}
      report={report}
      ledgerBalance={report.data?.ar_control_balance}
      texts={{
        title: `${t('ar.page.title')}: ${t('ar.tabs.aging')}`,
        asOf: t('ar.agingTab.asOf'),
        failed: t('ar.agingTab.errorTitle'),
        total: t('ar.agingTab.totalLabel'),
        control: t('ar.agingTab.arGlLabel'),
        party: t('ar.customer'),
        bucket: (b) => t('ar.agingTab.bucketSuffix', { b }),
        emptyTitle: t('ar.agingTab.emptyTitle'),
        emptyText: t('ar.agingTab.emptyDescription'),
      }}
    />
  );
}
