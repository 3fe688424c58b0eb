import { Badge, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { formatMoment } from '../../../../common/office/values/dates';
import { formatPayrollAmount, payrollQueries } from '../../../api/staff/payroll';
import { AdjustmentForm } from './AdjustmentForm';

/** Bonuses, advances and deductions besides the monthly salary. */
export default function AdvancesPage() {
  const { t } = useTranslation();
  const staff = useQuery(payrollQueries.compensation());
  const adjustments = useQuery(payrollQueries.adjustments());
  return (
    <Stack className="crm-page">
      <PageHead title={t('hrm.advances.title')} note={t('hrm.advances.subtitle')} />
      <PageCard>
        <Loaded query={staff}>{(rows) => <AdjustmentForm staff={rows} />}</Loaded>
      </PageCard>
      <PageCard>
        <Loaded query={adjustments}>
          {(rows) => (
            <DataTable
              minWidth={760}
              rows={rows}
              empty={t('hrm.advances.empty')}
              columns={[
                {
                  head: t('hrm.advances.employee'),
                  phone: [1, 'start'],
                  cell: ({ full_name, user_id }) => <bdi>{full_name || `#${user_id}`}</bdi>,
                },
                {
                  head: t('hrm.advances.direction'),
                  phone: [2, 'start'],
                  cell: ({ type }) => (
                    <Badge color={type === 'credit' ? 'green' : 'red'}>
                      {t(type === 'credit' ? 'hrm.advances.credit' : 'hrm.advances.debit')}
                    </Badge>
                  ),
                },
                {
                  head: t('hrm.advances.amount'),
                  phone: [1, 'end'],
                  end: true,
                  cell: ({ type, amount }) => (
                    <Ltr>
                      {type === 'debit' && '−'}৳{formatPayrollAmount(amount)}
                    </Ltr>
                  ),
                },
                {
                  head: t('hrm.advances.reason'),
                  phone: [3, 'start'],
                  cell: ({ reason }) => <bdi>{reason}</bdi>,
                },
                {
                  head: t('hrm.advances.date'),
                  phone: [2, 'end'],
                  cell: ({ created_at }) => <Ltr>{formatMoment(created_at)}</Ltr>,
                },
              ]}
            />
          )}
        </Loaded>
      </PageCard>
    </Stack>
  );
}
