import { Alert, Badge, Card, Progress, Stack } from '@mantine/core';
import IconTrophy from '@tabler/icons-react/icons/IconTrophy';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { type BundlePerformanceRow, bundleQueries } from '../../../api/stock/bundles';
import { Figure } from '../../../shared/stock/Figure';
import { attractiveness, bestBundle, savingsText } from './attractiveness';

/** Which bundles are worth buying, by today's prices. */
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
      <Card>
        <ListMessage kind="empty" text={t('bundles.empty')} />
      </Card>
    );
  }
  return (
    <Stack>
      {best && (
        <Alert color="teal" title={t('bundles.bestBundle')} icon={<IconTrophy size={20} stroke={1.6} />}>
          <bdi>{best.name_bn}</bdi> — {t('bundles.savingsAmount')}: <Ltr>{savingsText(best)}</Ltr>
        </Alert>
      )}
      <Card padding="xs">
        <DataTable
          striped={false}
          minWidth={860}
          rows={rows}
          columns={[
            {
              head: t('bundles.name'),
              cell: ({ name_bn }) => (
                <b>
                  <bdi>{name_bn}</bdi>
                </b>
              ),
            },
            {
              head: t('bundles.bundlePrice'),
              end: true,
              cell: ({ bundle_price }) => <Figure value={bundle_price} strong />,
            },
            {
              head: t('bundles.individualSellTotal'),
              end: true,
              cell: ({ individual_sell_total }) => <Figure value={individual_sell_total} />,
            },
            { head: t('bundles.savingsAmount'), end: true, cell: (row) => <Savings row={row} /> },
            {
              head: t('bundles.marginAmount'),
              end: true,
              cell: ({ margin_amount }) => <Figure value={margin_amount} />,
            },
            {
              head: t('bundles.attractiveness'),
              width: 170,
              cell: (row) => (
                <Progress
                  value={Math.max(0, attractiveness(row))}
                  color={attractiveness(row) > 0 ? 'teal' : 'red'}
                  aria-label={t('bundles.attractiveness')}
                />
              ),
            },
          ]}
        />
      </Card>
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
