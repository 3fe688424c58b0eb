import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useChosenDay } from '../../../../common/values/useToday';
import { agingQueries } from '../../../api/sales/aging';
import { useTranslation } from '../../../frame/useTranslation';
import { AgingReport } from '../../../shared/aging/AgingReport';

const partyPath = (id: number) => `/parties/${id}`;

/** Payables by vendor and days overdue, on a chosen day. */
export function ApAgingTab() {
  const { t } = useTranslation();
  const [asOf, setAsOf] = useChosenDay();
  const report = useQuery({ ...agingQueries.payables(asOf), placeholderData: keepPreviousData });
  return (
    <AgingReport
      asOf={asOf}
      onAsOf={(day) => day && setAsOf(day)}
      report={report}
      ledgerBalance={report.data?.ap_control_balance}
      partyPath={partyPath}
      texts={{
        title: `${t('ap.page.title')}: ${t('ap.tabs.aging')}`,
        asOf: t('ap.aging.asOf'),
        failed: t('ap.aging.errorTitle'),
        total: t('ap.aging.total'),
        control: `${t('ap.aging.apGl')}:`,
        party: t('common.field.vendor'),
        bucket: (name) => name,
        emptyTitle: t('ap.aging.emptyTitle'),
        emptyText: t('ap.aging.emptyDescription'),
      }}
    />
  );
}
