import { useTranslation } from 'react-i18next';
import type { ProductAnalytics } from '../../../api/figures/analytics';
import { Figure } from '../../../shared/analytics/Figure';
import { ReportBlock } from './ReportBlock';
import { ReportTable } from './ReportTable';

/** The products that were sold most. */
export function TopProductsTable({ top_selling }: Pick<ProductAnalytics, 'top_selling'>) {
  const { t } = useTranslation();
  return (
    <ReportBlock title={t('analytics.ana04.topSellingTitle')}>
      <ReportTable
        minWidth={300}
        rows={top_selling.rows}
        columns={[
          { head: t('analytics.ana04.product'), cell: ({ item_name }) => <bdi>{item_name}</bdi> },
          { head: t('analytics.ana04.qty'), end: true, cell: ({ qty }) => qty },
          {
            head: t('analytics.ana04.revenue'),
            end: true,
            cell: ({ revenue }) => <Figure value={revenue} />,
          },
          { head: t('analytics.ana04.returnPct'), end: true, cell: ({ return_pct }) => `${return_pct}%` },
        ]}
      />
    </ReportBlock>
  );
}
