import { Box, Select, TextInput } from '@mantine/core';
import type { UseQueryResult } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { SearchSelect } from '../../../common/office/choices/SearchSelect';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import type { DataColumn } from '../../../common/office/table/DataTable';
import type { CommissionReportRow } from '../../api/staff/conversions';
import { Figure } from '../../shared/analytics/Figure';
import { useEmployees } from '../../shared/commissions/useEmployees';
import { FieldRow } from '../../shared/FieldRow';
import { LongTable } from '../../shared/table/LongTable';

export interface ReportFilter {
  employee_user_id: string | null;
  date_from: string;
  date_to: string;
}

interface CommissionReportProps {
  report: UseQueryResult<{ results: CommissionReportRow[] }>;
  filter: ReportFilter;
  onFilter(filter: ReportFilter): void;
  groupBy: string;
  onGroupBy(groupBy: string): void;
  /** False for users who only see their own figures. */
  withEmployees: boolean;
}

export function CommissionReport(props: CommissionReportProps) {
  const { report, filter, onFilter, groupBy, onGroupBy, withEmployees } = props;
  const { t } = useTranslation();
  const { nameOf, choices } = useEmployees();
  const employee: DataColumn<CommissionReportRow> = {
    head: t('incompleteConversion.employee'),
    cell: ({ employee_user_id }) => <bdi>{nameOf(employee_user_id, t('common.default'))}</bdi>,
  };
  const date: DataColumn<CommissionReportRow> = {
    head: t('incompleteConversion.date'),
    cell: (row) => <Ltr>{row.date || '—'}</Ltr>,
  };
  const order: DataColumn<CommissionReportRow> = {
    head: t('incompleteConversion.order'),
    cell: ({ order_id }) => <Ltr>#{order_id}</Ltr>,
  };
  const leading = groupBy === 'order' ? [employee, order] : groupBy === 'date' ? [date] : [employee, date];

  return (
    <PageCard title={t('incompleteConversion.reportTitle')}>
      <Box mb="md">
        <FieldRow>
          {withEmployees && (
            <SearchSelect
              actsAtOnce
              clearable
              label={t('incompleteConversion.employee')}
              {...choices}
              value={filter.employee_user_id}
              onChange={(employee_user_id) => onFilter({ ...filter, employee_user_id })}
            />
          )}
          <Select
            aria-label={t('incompleteConversion.reportTitle')}
            data={[
              { value: 'employee', label: t('incompleteConversion.groupByEmployee') },
              { value: 'order', label: t('incompleteConversion.groupByOrder') },
              { value: 'date', label: t('incompleteConversion.groupByDate') },
            ]}
            value={groupBy}
            onChange={(value) => onGroupBy(value ?? 'employee')}
          />
          <TextInput
            type="date"
            label={t('incompleteConversion.dateFrom')}
            value={filter.date_from}
            onChange={(event) => onFilter({ ...filter, date_from: event.currentTarget.value })}
          />
          <TextInput
            type="date"
            label={t('incompleteConversion.dateTo')}
            value={filter.date_to}
            onChange={(event) => onFilter({ ...filter, date_to: event.currentTarget.value })}
          />
        </FieldRow>
      </Box>
      <Loaded query={report}>
        {({ results }) => (
          <LongTable
            minWidth={300}
            maw={640}
            rows={results}
            empty={t('incompleteConversion.rowsEmpty')}
            columns={[
              ...leading,
              {
                head: t('incompleteConversion.grossCommission'),
                end: true,
                cell: ({ gross_commission }) => <Figure value={gross_commission} />,
              },
            ]}
          />
        )}
      </Loaded>
    </PageCard>
  );
}
