import { Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { OperationsReport } from '../../../api/figures/analytics';
import { ReportBlock } from './ReportBlock';
import { ReportTable } from './ReportTable';

/** Where orders pile up. */
export function BottleneckTable({ bottleneck_radar }: OperationsReport) {
  const { t } = useTranslation();
  if (!bottleneck_radar) return null;
  return (
    <ReportBlock title={t('analytics.ana03.bottleneckTitle')}>
      <ReportTable
        minWidth={260}
        rows={bottleneck_radar.categories}
        columns={[
          { head: t('analytics.ana03.category'), cell: ({ label }) => label },
          { head: t('analytics.ana03.count'), end: true, cell: ({ count }) => count },
          {
            head: t('analytics.ana03.severity'),
            cell: ({ severity }) =>
              severity === 'alert' ? (
                <Text span inherit fw={600} c="var(--figure-red)">
                  Alert
                </Text>
              ) : (
                <Text span inherit c="var(--figure-green)">
                  OK
                </Text>
              ),
          },
        ]}
      />
    </ReportBlock>
  );
}
