import { Alert, type AlertProps, Button, Progress, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { useLatestSearchParams } from '../../../../common/office/useLatestSearchParams';
import { useToday } from '../../../../common/values/useToday';
import { offerQueries, type UpsellTracking } from '../../../api/stock/upsellOffers';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import { FieldRow } from '../../../shared/FieldRow';

const GOOD_CONVERSION = 50;

/** Impressions, acceptances and revenue of offers. */
export default function UpsellTrackingPage() {
  const { t } = useTranslation();
  const [address, setAddress] = useLatestSearchParams();
  const today = useToday();
  const period = { from: address.get('from') ?? today, to: address.get('to') ?? today };
  const tracking = useQuery(offerQueries.tracking(period));
  const day = (name: 'from' | 'to') => ({
    type: 'date',
    label: t(`upsell.${name}`),
    value: period[name],
    onChange: (event: { currentTarget: HTMLInputElement }) =>
      setAddress(new URLSearchParams({ ...Object.fromEntries(address), [name]: event.currentTarget.value })),
  });

  return (
    <Stack className="crm-page">
      <PageHead title={t('upsell.trackingTitle')} />
      <FieldRow>
        <TextInput {...day('from')} />
        <TextInput {...day('to')} />
        <Button loading={tracking.isRefetching} onClick={() => void tracking.refetch()}>
          {t('common.search')}
        </Button>
      </FieldRow>
      <Loaded query={tracking}>{(data) => <Results tracking={data} />}</Loaded>
    </Stack>
  );
}

function Results({ tracking: { rows, totals } }: { tracking: UpsellTracking }) {
  const { t } = useTranslation();
  return (
    <Stack>
      {totals && (
        <SimpleGrid cols={3} spacing="sm">
          <Total color="blue" title={t('upsell.impressions')}>
            {totals.impressions}
          </Total>
          <Total color="teal" title={t('upsell.accepts')}>
            {totals.accepts} ({totals.conversion_pct}%)
          </Total>
          <Total color="green" title={t('upsell.revenue')}>
            <ExactFigure value={totals.revenue} strong />
          </Total>
        </SimpleGrid>
      )}
      <PageCard>
        <DataTable
          empty={<ListMessage kind="empty" text={t('upsell.trackingEmpty')} />}
          striped={false}
          minWidth={860}
          rows={rows}
          columns={[
            {
              head: t('upsell.offer'),
              phone: [1, 'start'],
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
            { head: t('upsell.type'), phone: [2, 'start'], cell: ({ offer_type }) => offer_type },
            { head: t('upsell.status'), phone: [2, 'end'], cell: ({ status }) => status },
            {
              head: t('upsell.impressions'),
              end: true,
              phone: [3, 'start', 'named'],
              cell: ({ impressions }) => impressions,
            },
            {
              head: t('upsell.accepts'),
              end: true,
              phone: [3, 'next', 'named'],
              cell: ({ accepts }) => accepts,
            },
            {
              head: t('upsell.conversion'),
              width: 170,
              phone: [3, 'end'],
              cell: ({ conversion_pct }) => (
                <Progress
                  miw={96}
                  value={Math.min(100, Number(conversion_pct))}
                  color={Number(conversion_pct) >= GOOD_CONVERSION ? 'teal' : 'yellow'}
                  aria-label={`${t('upsell.conversion')} ${conversion_pct}%`}
                />
              ),
            },
            {
              head: t('upsell.revenue'),
              end: true,
              phone: [1, 'end'],
              cell: ({ revenue }) => <ExactFigure value={revenue} strong />,
            },
          ]}
        />
      </PageCard>
    </Stack>
  );
}

const Total = ({ children, ...alert }: AlertProps) => (
  <Alert {...alert} px={{ base: 'sm', sm: 'md' }}>
    <Text fw={600} fz={{ base: 'md', sm: 'xl' }}>
      <Ltr>{children}</Ltr>
    </Text>
  </Alert>
);
