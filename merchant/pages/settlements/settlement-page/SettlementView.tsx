import { Badge, Group, Progress, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { type SettlementBatch, settlementLineColor } from '../../../api/settings/settlements';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import { LongTable } from '../../../shared/table/LongTable';
import { MatchSummary } from '../shared/MatchSummary';
import classes from './SettlementView.module.css';

const BUCKETS = ['matched', 'amount_mismatch', 'not_found', 'duplicate'] as const;

export function SettlementView({ batch }: { batch: SettlementBatch }) {
  const { t } = useTranslation();
  const { courier_id, statement_date, status, match, lines = [] } = batch;
  return (
    <>
      <PageCard>
        <Group gap="4px 24px">
          <span>
            {t('settlements.courier')}:{' '}
            <b>
              <Ltr>#{courier_id}</Ltr>
            </b>
          </span>
          <span>
            {t('settlements.statementDate')}:{' '}
            <b>
              <Ltr>{statement_date || '—'}</Ltr>
            </b>
          </span>
          <Badge>{status}</Badge>
          <span>
            {t('settlements.matchRate')}:{' '}
            <b>
              <Ltr>{match?.match_rate_pct ?? '—'}%</Ltr>
            </b>
          </span>
        </Group>
        <Progress.Root size={8} my="sm" aria-hidden>
          {BUCKETS.map((bucket) => (
            <Progress.Section
              key={bucket}
              value={((match?.[bucket] ?? 0) / (lines.length || 1)) * 100}
              color={settlementLineColor(bucket)}
              withAria={false}
            />
          ))}
        </Progress.Root>
        <Text size="sm" c="dimmed">
          <MatchSummary match={match} />
        </Text>
      </PageCard>
      <PageCard title={t('settlements.lines')}>
        <LongTable
          withTableBorder
          minWidth={600}
          rows={lines}
          empty={t('settlements.noLines')}
          columns={[
            {
              head: 'AWB',
              phone: [1, 'start'],
              cell: ({ awb_no }) => (
                <span className={classes.strong}>
                  <Ltr>{awb_no}</Ltr>
                </span>
              ),
            },
            {
              head: t('settlements.codStated'),
              phone: [1, 'end'],
              end: true,
              cell: ({ cod_stated }) => <ExactFigure value={cod_stated} strong />,
            },
            {
              head: t('settlements.chargeStated'),
              phone: [2, 'end', 'named'],
              end: true,
              cell: ({ charge_stated }) => <ExactFigure value={charge_stated} />,
            },
            {
              head: t('settlements.matchStatus'),
              phone: [1, 'next'],
              cell: ({ match_status: result }) => (
                <Badge miw="max-content" color={settlementLineColor(result)}>
                  {result}
                </Badge>
              ),
            },
            {
              head: t('settlements.shipment'),
              phone: [2, 'start', 'named'],
              cell: ({ shipment_id }) => <Ltr>{shipment_id ?? '—'}</Ltr>,
            },
          ]}
        />
      </PageCard>
    </>
  );
}
