import { Card, Group, SegmentedControl, Text, TextInput, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { analyticsQueries, type BusinessIntelligenceReport } from '../../../../api/figures/analytics';
import { BI_METRICS } from '../../../../api/figures/analyticsDisplay';
import { ReportLoaded } from '../../../../shared/analytics/ReportLoaded';
import { ReportBlock } from '../../shared/ReportBlock';
import { ReportTable } from '../../shared/ReportTable';
import { ForecastChart } from './ForecastChart';
import { mergeForecastSeries } from './mergeForecastSeries';

const [LOOKBACK, HORIZON] = [60, 14];

/** Parses the typed number of days. Falls back to `fallback`. */
const readDays = (text: string, fallback: number) => Number.parseInt(text, 10) || fallback;

/** A daily metric with its anomalies and a forecast. */
export function BusinessIntelligenceWidget() {
  const { t } = useTranslation();
  const [metric, setMetric] = useState<string>('orders');
  const [lookback, setLookback] = useState(String(LOOKBACK));
  const [horizon, setHorizon] = useState(String(HORIZON));
  const view = { metric, lookback: readDays(lookback, LOOKBACK), horizon: readDays(horizon, HORIZON) };
  return (
    <Card>
      <Group justify="space-between" align="flex-end" mb="md">
        <div>
          <Title order={2} size="h3">
            {t('analytics.businessIntelligence.title')}
          </Title>
          <Text size="xs" c="dimmed">
            {t('analytics.businessIntelligence.subtitle')}
          </Text>
        </div>
        <Group align="flex-end" gap="xs" style={{ minWidth: 0 }}>
          <div style={{ maxWidth: '100%', overflowX: 'auto' }}>
            <SegmentedControl
              data={BI_METRICS.map(({ value, labelKey }) => ({ value, label: t(labelKey) }))}
              value={metric}
              onChange={setMetric}
            />
          </div>
          <TextInput
            w={112}
            inputMode="numeric"
            label={t('analytics.businessIntelligence.lookback')}
            value={lookback}
            onChange={(event) => setLookback(event.currentTarget.value)}
          />
          <TextInput
            w={112}
            inputMode="numeric"
            label={t('analytics.businessIntelligence.horizon')}
            value={horizon}
            onChange={(event) => setHorizon(event.currentTarget.value)}
          />
        </Group>
      </Group>
      <ReportLoaded query={useQuery(analyticsQueries.intelligence(view))}>
        {(report) => {
          const rows = mergeForecastSeries(report);
          return (
            rows.length > 0 && (
              <>
                <ForecastChart rows={rows} />
                <Anomalies anomalies={report.anomalies} />
              </>
            )
          );
        }}
      </ReportLoaded>
    </Card>
  );
}

function Anomalies({ anomalies }: Pick<BusinessIntelligenceReport, 'anomalies'>) {
  const { t } = useTranslation();
  return (
    <ReportBlock title={t('analytics.businessIntelligence.anomalies')}>
      {anomalies.length === 0 ? (
        <Text size="sm" c="dimmed">
          {t('analytics.businessIntelligence.noAnomalies')}
        </Text>
      ) : (
        <ReportTable
          minWidth={500}
          rows={anomalies}
          columns={[
            { head: t('analytics.businessIntelligence.date'), phone: [1, 'start'], cell: ({ date }) => date },
            {
              head: t('analytics.businessIntelligence.metric'),
              phone: [2, 'start'],
              cell: ({ metric }) => metric,
            },
            {
              head: t('analytics.businessIntelligence.actual'),
              phone: [3, 'start', 'named'],
              end: true,
              cell: ({ actual }) => actual,
            },
            {
              head: t('analytics.businessIntelligence.expected'),
              phone: [3, 'end', 'named'],
              end: true,
              cell: ({ expected }) => expected,
            },
            {
              head: t('analytics.businessIntelligence.deviation'),
              phone: [2, 'end'],
              end: true,
              cell: ({ deviation_pct }) => `${deviation_pct}%`,
            },
            {
              head: t('analytics.businessIntelligence.direction'),
              phone: [2, 'next'],
              cell: ({ direction }) => direction && t(`analytics.businessIntelligence.${direction}`),
            },
            {
              head: t('analytics.businessIntelligence.severity'),
              phone: [1, 'end'],
              cell: ({ severity }) => severity && t(`analytics.businessIntelligence.${severity}`),
            },
          ]}
        />
      )}
    </ReportBlock>
  );
}
