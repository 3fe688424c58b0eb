import { useTranslation } from 'react-i18next';
import type { AnalyticsOverview } from '../../../api/figures/analytics';
import { Figure } from '../../../shared/analytics/Figure';
import { FactTable } from './FactTable';
import { ReportBlock } from './ReportBlock';

/** From the web checkout to a confirmed order. */
export function OrderFunnelTable({ funnel }: Pick<AnalyticsOverview, 'funnel'>) {
  const { t } = useTranslation();
  if (!funnel) return null;
  const { web, incomplete, confirmed, drop_pct } = funnel;
  return (
    <ReportBlock title={t('analytics.funnel.title')}>
      <FactTable
        rows={[
          [[t('analytics.funnel.web'), <Figure key="web" value={web} />]],
          [[t('analytics.funnel.incomplete'), <Figure key="incomplete" value={incomplete} />]],
          [[t('analytics.funnel.confirmed'), <Figure key="confirmed" value={confirmed} />]],
          [
            [
              t('analytics.funnel.webToIncomplete'),
              <Figure key="drop" value={`${drop_pct.web_to_incomplete}%`} />,
            ],
          ],
          [
            [
              t('analytics.funnel.incompleteToConfirmed'),
              <Figure key="gain" value={`${drop_pct.incomplete_to_confirmed}%`} />,
            ],
          ],
        ]}
      />
    </ReportBlock>
  );
}
