import { Stack } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageHead } from '../../../common/office/PageHead';
import { conversionQueries } from '../../api/staff/conversions';
import { EmployeesFailure } from '../../shared/commissions/EmployeesFailure';
import { CommissionReport, type ReportFilter } from './CommissionReport';
import { CommissionRows } from './CommissionRows';
import { ConversionRates } from './ConversionRates';

/** Commissions for agents who convert incomplete orders. */
export default function IncompleteConversionCommissionPage() {
  const { t } = useTranslation();
  /** Applies to the report and to the rows below it. */
  const [filter, setFilter] = useState<ReportFilter>({ employee_user_id: null, date_from: '', date_to: '' });
  const [groupBy, setGroupBy] = useState('employee');
  const [rowFilter, setRowFilter] = useState({ status: null as string | null, type: null as string | null });
  const report = useQuery({
    ...conversionQueries.report({ ...filter, group_by: groupBy }),
    placeholderData: keepPreviousData,
  });
  const rows = useQuery({
    ...conversionQueries.rows({ ...filter, ...rowFilter }),
    placeholderData: keepPreviousData,
  });
  const isOwnOnly = report.data?.scope === 'self' || rows.data?.scope === 'self';
  return (
    <Stack className="crm-page">
      <PageHead title={t('incompleteConversion.title')} note={t('incompleteConversion.subtitle')} />
      <EmployeesFailure />
      <ConversionRates />
      <CommissionReport
        report={report}
        filter={filter}
        onFilter={setFilter}
        groupBy={groupBy}
        onGroupBy={setGroupBy}
        withEmployees={!isOwnOnly}
      />
      <CommissionRows rows={rows} filter={rowFilter} onFilter={setRowFilter} />
    </Stack>
  );
}
