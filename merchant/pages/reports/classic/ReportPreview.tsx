import { Alert, Group, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FactLine } from '../../../../common/office/FactLine';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import type { ClassicReport } from '../../../api/figures/classicReports';
import { Figure } from '../../../shared/analytics/Figure';
import classes from './ReportPreview.module.css';

export function ReportPreview({ report }: { report: ClassicReport }) {
  const { t } = useTranslation();
  const { date_from: from, date_to: to, formula, totals, rows } = report;
  const [first] = rows;
  const isNumber = (name: string) => first?.[name] != null && Number.isFinite(Number(first[name]));
  return (
    <PageCard
      title={report.report}
      end={
        <Text size="sm" c="dimmed">
          <Ltr>{t('classicReports.range', { from, to })}</Ltr>
        </Text>
      }
    >
      {formula && (
        <Alert color="blue" mb="md">
          <Ltr>
            <code>{formula}</code>
          </Ltr>
        </Alert>
      )}
      <Group align="flex-start" gap="xl" wrap="nowrap" className={classes.parts}>
        {totals && (
          <div className={classes.totals}>
            {Object.entries(totals).map(([name, amount]) => (
              <FactLine key={name} label={name}>
                <Figure strong value={amount} />
              </FactLine>
            ))}
          </div>
        )}
        <div className={classes.rows}>
          <DataTable
            minWidth={480}
            rows={rows}
            empty={t('classicReports.empty')}
            columns={Object.keys(first ?? {}).map((name) => ({
              head: name,
              end: isNumber(name),
              cell: (row: ClassicReport['rows'][number]) =>
                row[name] == null ? (
                  '—'
                ) : isNumber(name) ? (
                  <Figure value={row[name]} />
                ) : (
                  <bdi>{String(row[name])}</bdi>
                ),
            }))}
          />
        </div>
      </Group>
    </PageCard>
  );
}
