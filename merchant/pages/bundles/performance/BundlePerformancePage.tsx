import { Badge, Button, Progress, Stack } from '@mantine/core';
import IconTrophy from '@tabler/icons-react/icons/IconTrophy';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { AlertLine } from '../../../../common/office/AlertLine';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { type BundlePerformanceRow, bundleQueries } from '../../../api/stock/bundles';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import { bestBundle, savingsPercent, savingsText } from './bundleSavings';

/** What customers save with each bundle at current prices. */
export default function BundlePerformancePage() {
  const { t } = useTranslation();
  return (
    <Stack className="crm-page">
      <PageHead title={t('bundles.performanceTitle')} note={t('bundles.performanceNote')} />
      <Loaded query={useQuery(bundleQueries.performance())}>{(rows) => <Performance rows={rows} />}</Loaded>
    </Stack>
  );
}

function Performance({ rows }: { rows: readonly BundlePerformanceRow[] }) {
  const { t } = useTranslation();
  const best = bestBundle(rows);
  if (rows.length === 0) {
    return (
      <PageCard>
        <ListMessage
          kind="empty"
          text={t('bundles.empty')}
          action={
            <Button component={Link} to="/bundles/new">
              {t('bundles.new')}
            </Button>
          }
        />
      </PageCard>
    );
  }
  return (
    <Stack>
      {best && (
        <AlertLine color="teal" title={t('bundles.bestBundle')} icon={<IconTrophy size={20} stroke={1.6} />}>
          <bdi>
            <bdi>{best.name_bn}</bdi> — {t('bundles.savingsAmount')}: <Ltr>{savingsText(best)}</Ltr>
          </bdi>
        </AlertLine>
      )}
      <PageCard>
        <DataTable
          striped={false}
          minWidth={860}
          rows={rows}
          columns={[
            {
              head: t('bundles.name'),
              phone: [1, 'start'],
              cell: ({ name_bn }) => (
                <b>
                  <bdi>{name_bn}</bdi>
                </b>
              ),
            },
            {
              head: t('bundles.bundlePrice'),
              end: true,
              phone: [1, 'end'],
              cell: ({ bundle_price }) => <ExactFigure value={bundle_price} strong />,
            },
            {
              head: t('bundles.individualSellTotal'),
              end: true,
              phone: [2, 'start', 'named'],
              cell: ({ individual_sell_total }) => <ExactFigure value={individual_sell_total} />,
            },
            {
              head: t('bundles.savingsAmount'),
              end: true,
              phone: [2, 'end'],
              cell: (row) => <Savings row={row} />,
            },
            {
              head: t('bundles.marginAmount'),
              end: true,
              phone: [3, 'start', 'named'],
              cell: ({ margin_amount }) => <ExactFigure value={margin_amount} />,
            },
            {
              head: t('bundles.attractiveness'),
              width: 170,
              phone: [3, 'next'],
              cell: (row) => (
                <Progress
                  value={Math.max(0, Math.round(savingsPercent(row)))}
                  color={savingsPercent(row) > 0 ? 'teal' : 'red'}
                  aria-label={t('bundles.attractiveness')}
                />
              ),
            },
          ]}
        />
      </PageCard>
    </Stack>
  );
}

function Savings({ row }: { row: BundlePerformanceRow }) {
  const isSaving = Number(row.savings_amount) > 0;
  return (
    <Badge color={isSaving ? 'green' : 'red'} miw="max-content">
      <Ltr>{isSaving ? savingsText(row) : row.savings_amount}</Ltr>
    </Badge>
  );
}
