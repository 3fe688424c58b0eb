import { Group, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import { periodQueries } from '../../../api/books/periods';
import type { Invoice } from '../../../api/sales/invoices';
import { type RevenueScheduleLine, revenueQueries } from '../../../api/sales/revenue';
import { useTranslation } from '../../../frame/useTranslation';
import { sumOpenScheduleAmounts } from '../../../shared/amounts';
import { maxDecimals } from '../../../shared/figures/decimals';
import { MoneyText } from '../../../shared/MoneyText';
import { StatusBadge } from '../../../shared/StatusBadge';

/** How the invoice's revenue is recognised: immediately or monthly. */
export function RevenueCard({ invoice }: { invoice: Invoice }) {
  const { t } = useTranslation();
  const schedule = useQuery(revenueQueries.schedules({ invoice_id: invoice.id }));
  const { recognition_method, recognition_start: start, recognition_end: end } = invoice;
  const isRecognizedOverTime = recognition_method === 'straight_line';
  return (
    <PageCard title={t('ar.invoiceDetail.revenueRecognition.title')}>
      <Group gap="4px 32px" mb={isRecognizedOverTime ? 'sm' : 0}>
        <Text>
          {t('ar.invoiceDetail.revenueRecognition.methodLabel')}:{' '}
          <b>
            {t(
              `ar.invoiceDetail.revenueRecognition.${isRecognizedOverTime ? 'straightLine' : 'pointInTime'}`,
            )}
          </b>
          {isRecognizedOverTime && start && end && <Ltr>{` (${start} → ${end})`}</Ltr>}
        </Text>
        {schedule.data && (
          <Text>
            {t('ar.invoiceDetail.revenueRecognition.openDeferred')}:{' '}
            <MoneyText value={sumOpenScheduleAmounts(schedule.data)} suffix="BDT" />
          </Text>
        )}
      </Group>
      <Loaded query={schedule} failedTitle={t('ar.invoiceDetail.revenueRecognition.errorTitle')}>
        {(lines) => {
          if (lines.length > 0) return <Schedule lines={lines} />;
          // The recognised revenue of a void invoice has been reversed.
          const isToCome = isRecognizedOverTime && invoice.status !== 'void';
          return isToCome && <Text c="dimmed">{t('ar.invoiceDetail.revenueRecognition.noSchedule')}</Text>;
        }}
      </Loaded>
    </PageCard>
  );
}

function Schedule({ lines }: { lines: readonly RevenueScheduleLine[] }) {
  const { t } = useTranslation();
  const periods = useQuery(periodQueries.periods()).data;
  const periodName = (id: number) => {
    const period = periods?.find((one) => one.id === id);
    if (!period) return t('ar.invoiceDetail.revenueRecognition.periodFallback', { id });
    return `${period.starts_on} → ${period.ends_on} (#${period.period_no})`;
  };
  const decimals = maxDecimals(lines, ({ amount }) => amount);
  const columns: DataColumn<RevenueScheduleLine>[] = [
    {
      head: t('ar.invoiceDetail.revenueRecognition.table.period'),
      phone: [1, 'start'],
      cell: ({ period_id }) => <Ltr>{periodName(period_id)}</Ltr>,
    },
    {
      head: t('common.field.amount'),
      phone: [1, 'end'],
      end: true,
      cell: ({ amount }) => <MoneyText value={amount} suffix="BDT" decimals={decimals} />,
    },
    {
      head: t('common.field.status'),
      phone: [2, 'end'],
      cell: ({ status }) => <StatusBadge status={status} />,
    },
    {
      head: t('common.field.journalEntry'),
      phone: [2, 'start'],
      cell: ({ journal_entry_id: id }) => (id === null ? '—' : <Ltr>{`#${id}`}</Ltr>),
    },
  ];
  return <DataTable columns={columns} rows={lines} minWidth={560} />;
}
