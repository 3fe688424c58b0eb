import { Button, Grid, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { adSpendQueries } from '../../../api/figures/adSpend';
import { ApplyForm } from '../../../shared/analytics/ApplyForm';
import { Figure } from '../../../shared/analytics/Figure';
import { RangeFields } from '../../../shared/analytics/RangeFields';
import { ReportLoaded } from '../../../shared/analytics/ReportLoaded';
import { useAppliedFields } from '../../../shared/analytics/useAppliedFields';
import { AdSpendForm } from './AdSpendForm';

/** Advertising expenses, which all profit reports include. Entries are never edited or deleted. */
export default function AdSpendPage() {
  const { t } = useTranslation();
  const filter = useAppliedFields({ from: '', to: '' });
  const entries = useQuery(adSpendQueries.list(filter.applied));
  return (
    <Stack className="crm-page">
      <PageHead title={t('adSpend.title')} note={t('adSpend.subtitle')}>
        <Button component={Link} to="/accounting">
          {t('adSpend.backAccounting')}
        </Button>
        <Button component={Link} to="/analytics/net-profit">
          {t('adSpend.openNetProfit')}
        </Button>
      </PageHead>
      <Grid>
        <Grid.Col span={{ base: 12, md: 4 }}>
          <AdSpendForm />
        </Grid.Col>
        <Grid.Col span={{ base: 12, md: 8 }}>
          <PageCard title={t('adSpend.list')}>
            <Stack>
              <ApplyForm fields={filter} button={t('adSpend.apply')}>
                <RangeFields typed={filter.typed} set={filter.set} />
              </ApplyForm>
              <ReportLoaded query={entries} loadingText={t('adSpend.loading')}>
                {(rows) => (
                  <DataTable
                    minWidth={640}
                    rows={rows}
                    empty={t('adSpend.empty')}
                    columns={[
                      {
                        head: t('adSpend.spendDate'),
                        phone: [1, 'start'],
                        cell: ({ spend_date }) => <Ltr>{spend_date}</Ltr>,
                      },
                      { head: t('adSpend.platform'), phone: [2, 'start'], cell: ({ platform }) => platform },
                      {
                        head: t('adSpend.amount'),
                        phone: [1, 'end'],
                        end: true,
                        cell: ({ amount }) => <Figure strong value={amount} />,
                      },
                      {
                        head: t('adSpend.campaignCode'),
                        phone: [2, 'next'],
                        cell: ({ campaign_code }) => (campaign_code ? <bdi>{campaign_code}</bdi> : '—'),
                      },
                      {
                        head: t('adSpend.productId'),
                        phone: [2, 'end', 'named'],
                        cell: ({ product_id }) => product_id ?? '—',
                      },
                      {
                        head: t('adSpend.note'),
                        phone: [3, 'start'],
                        cell: ({ note }) => (note ? <bdi>{note}</bdi> : '—'),
                      },
                    ]}
                  />
                )}
              </ReportLoaded>
            </Stack>
          </PageCard>
        </Grid.Col>
      </Grid>
    </Stack>
  );
}
