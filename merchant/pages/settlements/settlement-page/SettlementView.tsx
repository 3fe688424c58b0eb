import { Badge, Group, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { type SettlementBatch, settlementLineColor } from '../../../api/backOffice';
import { MatchSummary } from '../MatchSummary';

export function SettlementView({ batch }: { batch: SettlementBatch }) {
  const { t } = useTranslation();
  const { courier_id, statement_date, status, match, lines = [] } = batch;
  return (
    <>
      <div>
        <Group gap="md">
          <span>
            {t('settlements.courier')}: <Ltr>#{courier_id}</Ltr>
          </span>
          <span>
            {t('settlements.statementDate')}: <Ltr>{statement_date || '—'}</Ltr>
          </span>
          <Badge>{status}</Badge>
          <span>
            {t('settlements.matchRate')}: <Ltr>{match?.match_rate_pct ?? '—'}%</Ltr>
          </span>
        </Group>
        <Text size="sm" c="dimmed" mt="xs">
          <MatchSummary match={match} />
        </Text>
      </div>
      <PageCard title={t('settlements.lines')}>
        <DataTable
          withTableBorder
          minWidth={600}
          rows={lines}
          emptyText={t('settlements.noLines')}
          columns={[
            { head: 'AWB', cell: ({ awb_no }) => <Ltr>{awb_no}</Ltr> },
            {
              head: t('settlements.codStated'),
              end: true,
              cell: ({ cod_stated }) => <Ltr>{cod_stated}</Ltr>,
            },
            {
              head: t('settlements.chargeStated'),
              end: true,
              cell: ({ charge_stated }) => <Ltr>{charge_stated}</Ltr>,
            },
            {
              head: t('settlements.matchStatus'),
              cell: ({ match_status: result }) => <Badge color={settlementLineColor(result)}>{result}</Badge>,
            },
            { head: t('settlements.shipment'), cell: ({ shipment_id }) => <Ltr>{shipment_id ?? '—'}</Ltr> },
          ]}
        />
      </PageCard>
    </>
  );
}
