import { Alert, Button, Card, Group, Progress, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSearchParams } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { type UpsellTracking, upsellQueries } from '../../../api/stock/upsellOffers';
import { Figure } from '../../../shared/stock/Figure';

const GOOD_CONVERSION = 50;

/** How often offers came up, how often they were taken, and what that brought. */
export default function UpsellTrackingPage() {
  const { t } = useTranslation();
  const [address, setAddress] = useSearchParams();
  // The service counts its days in UTC.
  const [today] = useState(() => new Date().toISOString().slice(0, 10));
  const period = { from: address.get('from') ?? today, to: address.get('to') ?? today };
  const tracking = useQuery(upsellQueries.tracking(period));
  const day = (name: 'from' | 'to') => ({
    type: 'date',
    label: t(`upsell.${name}`),
    value: period[name],
    onChange: (event: { currentTarget: HTMLInputElement }) =>
      setAddress({ ...period, [name]: event.currentTarget.value }, { replace: true }),
  });

  return (
    <Stack className="crm-page">
      <PageHead title={t('upsell.trackingTitle')} />
      <Group align="end" gap="sm">
        <TextInput {...day('from')} />
        <TextInput {...day('to')} />
        <Button loading={tracking.isRefetching} onClick={() => void tracking.refetch()}>
          {t('common.search')}
        </Button>
      </Group>
      <Loaded query={tracking}>{(data) => <Results tracking={data} />}</Loaded>
    </Stack>
  );
}

function Results({ tracking: { rows, totals } }: { tracking: UpsellTracking }) {
  const { t } = useTranslation();
  return (
    <Stack>
      {totals && (
        <SimpleGrid cols={{ base: 1, sm: 3 }}>
          <Alert color="blue" title={t('upsell.impressions')}>
            <Ltr>{totals.impressions}</Ltr>
          </Alert>
          <Alert color="teal" title={t('upsell.accepts')}>
            <Ltr>
              {totals.accepts} ({totals.conversion_pct}%)
            </Ltr>
          </Alert>
          <Alert color="green" title={t('upsell.revenue')}>
            <Ltr>{totals.revenue}</Ltr>
          </Alert>
        </SimpleGrid>
      )}
      <Card padding="xs">
        {rows.length === 0 ? (
          <ListMessage kind="empty" text={t('upsell.trackingEmpty')} />
        ) : (
          <DataTable
            striped={false}
            minWidth={860}
            rows={rows}
            columns={[
              {
                head: t('upsell.offer'),
                cell: ({ name_bn, code }) => (
                  <div>
                    <b>
                      <bdi>{name_bn}</bdi>
                    </b>
                    <Text size="xs" c="dimmed">
                      {code}
                    </Text>
                  </div>
                ),
              },
              { head: t('upsell.type'), cell: ({ offer_type }) => offer_type },
              { head: t('upsell.status'), cell: ({ status }) => status },
              { head: t('upsell.impressions'), end: true, cell: ({ impressions }) => impressions },
              { head: t('upsell.accepts'), end: true, cell: ({ accepts }) => accepts },
              {
                head: t('upsell.conversion'),
                width: 170,
                cell: ({ conversion_pct }) => (
                  <Progress
                    value={Math.min(100, Number(conversion_pct))}
                    color={Number(conversion_pct) >= GOOD_CONVERSION ? 'teal' : 'yellow'}
                    aria-label={`${t('upsell.conversion')} ${conversion_pct}%`}
                  />
                ),
              },
              {
                head: t('upsell.revenue'),
                end: true,
                cell: ({ revenue }) => <Figure value={revenue} strong />,
              },
            ]}
          />
        )}
      </Card>
    </Stack>
  );
}
