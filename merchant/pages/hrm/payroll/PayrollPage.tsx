import { Badge, Button, Card, Group, SimpleGrid, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { colorsOf } from '../../../../common/office/values/colors';
import { formatMoment } from '../../../../common/office/values/dates';
import { monthOf } from '../../../../common/values/days';
import { useToday } from '../../../../common/values/useToday';
import {
  formatPayrollAmount,
  type PayrollRow,
  payrollChanges,
  payrollQueries,
  STATUS_AFTER,
} from '../../../api/staff/payroll';
import { MonthField } from '../shared/MonthField';

const statusColor = colorsOf({ pending: 'orange', paid: 'green', cancelled: 'gray' });
const sumOf = (rows: readonly PayrollRow[], status: PayrollRow['status']) =>
  rows.reduce((sum, row) => sum + (row.status === status ? Number(row.amount) : 0), 0);

/** Monthly salaries. They are created for all staff at once, and paid into the wallets one by one. */
export default function PayrollPage() {
  const { t } = useTranslation();
  const thisMonth = monthOf(useToday());
  const [chosen, setPeriod] = useState<string>();
  /** An empty string, after clearing the field, shows all months. */
  const period = chosen ?? thisMonth;
  const payroll = useQuery(payrollQueries.payroll(period));
  const run = useChange(payrollChanges.run);
  /** Pins the month once the user works on it, so that it doesn't change at midnight. */
  const keepPeriod = () => setPeriod(period);

  function generateSalaries() {
    keepPeriod();
    run.press(period);
  }

  return (
    <Stack className="crm-page">
      <PageHead title={t('hrm.payroll.title')} note={t('hrm.payroll.subtitle')}>
        <MonthField value={period} onChange={setPeriod} />
        <Button variant="filled" disabled={!period} loading={run.isPending} onClick={generateSalaries}>
          {t('hrm.payroll.run')}
        </Button>
      </PageHead>
      <FailureAlert error={run.error} />
      <Loaded query={payroll}>{(rows) => <Payroll rows={rows} onDecide={keepPeriod} />}</Loaded>
    </Stack>
  );
}

function Payroll({ rows, onDecide }: { rows: readonly PayrollRow[]; onDecide: () => void }) {
  const { t } = useTranslation();
  const decide = useChange(payrollChanges.decide, {
    isDone: ({ id, action }) => rows.some((row) => row.id === id && row.status === STATUS_AFTER[action]),
  });
  const buttons = (id: number) =>
    (['pay', 'cancel'] as const).map((action) => {
      const isDecided = decide.shown?.id === id;
      const isCurrentAction = isDecided && decide.shown?.action === action;
      return (
        <Button
          key={action}
          size="compact-sm"
          variant="light"
          color={action === 'pay' ? 'green' : 'red'}
          disabled={(decide.isPending || isDecided) && !isCurrentAction}
          loading={isCurrentAction}
          onClick={() => {
            onDecide();
            decide.press({ id, action });
          }}
        >
          {t(action === 'pay' ? 'hrm.payroll.pay' : 'common.cancel')}
        </Button>
      );
    });

  return (
    <>
      <SimpleGrid cols={{ base: 2, sm: 4 }}>
        <Total label={t('hrm.payroll.pendingTotal')} color="orange" amount={sumOf(rows, 'pending')} />
        <Total label={t('hrm.payroll.paidTotal')} color="green" amount={sumOf(rows, 'paid')} />
      </SimpleGrid>
      <PageCard>
        <DataTable
          minWidth={720}
          rows={rows}
          empty={t('hrm.payroll.empty')}
          columns={[
            {
              head: t('hrm.employees.name'),
              phone: [1, 'start'],
              cell: ({ full_name, user_id }) => <bdi>{full_name || `#${user_id}`}</bdi>,
            },
            { head: t('hrm.payroll.period'), phone: [2, 'start'], cell: (row) => <Ltr>{row.period}</Ltr> },
            {
              head: t('hrm.payroll.amount'),
              phone: [1, 'end'],
              end: true,
              cell: ({ amount }) => <Ltr>৳{formatPayrollAmount(amount)}</Ltr>,
            },
            {
              head: t('hrm.employees.status'),
              phone: [2, 'end'],
              cell: ({ status }) => (
                <Badge color={statusColor(status)}>
                  {t(`hrm.payroll.status.${status}`, { defaultValue: status })}
                </Badge>
              ),
            },
            {
              head: t('hrm.payroll.paidAt'),
              phone: [2, 'next'],
              cell: ({ paid_at }) => <Ltr>{formatMoment(paid_at)}</Ltr>,
            },
            {
              head: '',
              pinned: true,
              end: true,
              phone: [3, 'start'],
              cell: ({ id, status }) =>
                status === 'pending' && (
                  <Group gap="xs" justify="flex-end">
                    {buttons(id)}
                  </Group>
                ),
            },
          ]}
        />
        <FailureAlert error={decide.error} />
      </PageCard>
    </>
  );
}

function Total({ label, color, amount }: { label: string; color: string; amount: number }) {
  return (
    <Card padding="sm">
      <Text size="sm" c="dimmed">
        {label}
      </Text>
      <Text fz={20} fw={600} c={`var(--mantine-color-${color}-text)`}>
        <Ltr>৳{formatPayrollAmount(amount)}</Ltr>
      </Text>
    </Card>
  );
}
