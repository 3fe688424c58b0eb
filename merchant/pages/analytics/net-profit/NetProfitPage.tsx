import { Button, Grid, Select, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { AlertLine } from '../../../../common/office/AlertLine';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { analyticsQueries, NET_PROFIT_TERMS } from '../../../api/figures/analytics';
import { ApplyForm } from '../../../shared/analytics/ApplyForm';
import { Figure } from '../../../shared/analytics/Figure';
import { RangeFields } from '../../../shared/analytics/RangeFields';
import { ReportLoaded } from '../../../shared/analytics/ReportLoaded';
import { useAppliedFields } from '../../../shared/analytics/useAppliedFields';
import { TermSteps } from './TermSteps';

/** Card layout on phones: the net profit next to the day, its terms below. */
const PHONE_LAYOUT = {
  sale: [2, 'start', 'named'],
  cogs: [2, 'end', 'named'],
  delivery: [3, 'start', 'named'],
  rto: [3, 'end', 'named'],
  ad_spend: [4, 'start', 'named'],
  gateway_fee: [4, 'end', 'named'],
  net_profit: [1, 'end'],
} as const;

/** The net profit with all of its terms, so that the calculation can be checked by hand. */
export default function NetProfitPage() {
  const { t } = useTranslation();
  const filter = useAppliedFields({ from: '', to: '', group: 'day' });
  const { typed, applied } = filter;
  const report = useQuery(
    analyticsQueries.netProfit({ from: applied.from, to: applied.to, group_by: applied.group }),
  );

  return (
    <Stack className="crm-page">
      <PageHead title={t('netProfit.title')} note={t('netProfit.subtitle')}>
        <Button component={Link} to="/analytics">
          {t('netProfit.backDashboard')}
        </Button>
        <Button component={Link} to="/accounting/ad-spend">
          {t('netProfit.openAdSpend')}
        </Button>
      </PageHead>
      <ApplyForm fields={filter} button={t('netProfit.apply')}>
        <RangeFields typed={typed} set={filter.set} />
        <Select
          w={140}
          label={t('netProfit.groupBy')}
          data={[
            { value: 'day', label: t('netProfit.groupDay') },
            { value: 'product', label: t('netProfit.groupProduct') },
            { value: 'campaign', label: t('netProfit.groupCampaign') },
          ]}
          value={typed.group}
          onChange={(group) => filter.set({ group: group ?? 'day' })}
        />
      </ApplyForm>
      <ReportLoaded query={report} loadingText={t('netProfit.loading')}>
        {({ formula, date_from: from, date_to: to, group_by: group, order_count: orders, totals, rows }) => (
          <Stack>
            <AlertLine color="blue" title={t('netProfit.formulaTitle')}>
              <Ltr>
                <code>{formula}</code>
              </Ltr>{' '}
              {/* Isolated as one unit, so that the arrow also points to the last day in RTL languages. */}
              <span>{t('netProfit.range', { from: `\u2066${from}`, to: `${to}\u2069`, group, orders })}</span>
            </AlertLine>
            <Grid>
              <Grid.Col span={{ base: 12, md: 4 }}>
                <PageCard title={t('netProfit.totals')}>
                  <TermSteps totals={totals} />
                </PageCard>
              </Grid.Col>
              <Grid.Col span={{ base: 12, md: 8 }}>
                <PageCard title={t('netProfit.rows')}>
                  <DataTable
                    minWidth={720}
                    rows={rows}
                    empty={t('netProfit.empty')}
                    columns={[
                      { head: t('netProfit.key'), phone: [1, 'start'], cell: ({ key }) => <bdi>{key}</bdi> },
                      ...NET_PROFIT_TERMS.map((term) => ({
                        head: t(`netProfit.terms.${term}`),
                        end: true,
                        phone: PHONE_LAYOUT[term],
                        cell: (row: (typeof rows)[number]) => (
                          <Figure value={row[term]} strong={term === 'net_profit'} />
                        ),
                      })),
                    ]}
                  />
                </PageCard>
              </Grid.Col>
            </Grid>
          </Stack>
        )}
      </ReportLoaded>
    </Stack>
  );
}
