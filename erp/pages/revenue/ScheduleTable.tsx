import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { Ltr } from '../../../common/office/Ltr';
import { useToday } from '../../../common/values/useToday';
import { invoiceQueries } from '../../api/sales/invoices';
import type { RevenueScheduleLine } from '../../api/sales/revenue';
import { useTranslation } from '../../frame/useTranslation';
import { FigureTable } from '../../shared/figures/FigureTable';
import type { FigureColumn } from '../../shared/figures/figureColumn';
import { PrintedReport, PrintedTable } from '../../shared/figures/PrintedReport';
import { RowLink } from '../../shared/figures/RowLink';
import { StatusBadge } from '../../shared/StatusBadge';
import { statusColor } from '../../shared/statusTones';
import { usePeriodName } from './usePeriodName';

/** The revenue that is recognised by invoice and month. */
export function ScheduleTable({ lines }: { lines: readonly RevenueScheduleLine[] }) {
  const { t } = useTranslation();
  const periodName = usePeriodName();
  const today = useToday();
  const invoices = useQuery(invoiceQueries.list()).data;
  const columns = useMemo((): FigureColumn<RevenueScheduleLine>[] => {
    const numbers = new Map(invoices?.map(({ id, doc_no }) => [id, doc_no]));
    const invoiceName = ({ invoice_id }: RevenueScheduleLine) => numbers.get(invoice_id) || `#${invoice_id}`;
    const statusName = ({ status }: RevenueScheduleLine) =>
      t(`common.option.${status}`, { defaultValue: status });
    return [
      {
        key: 'invoice',
        head: t('common.field.invoice'),
        width: '120px',
        text: invoiceName,
        cell: (line) => <RowLink to={`/invoices/${line.invoice_id}`}>{invoiceName(line)}</RowLink>,
        phone: [1, 'start'],
        isName: true,
      },
      {
        key: 'period',
        head: t('common.field.period'),
        width: 'minmax(240px, 1fr)',
        text: ({ period_id }) => periodName(period_id),
        cell: ({ period_id }) => <Ltr>{periodName(period_id)}</Ltr>,
        phone: [2, 'start'],
      },
      {
        key: 'amount',
        head: t('common.field.amount'),
        width: '140px',
        amount: ({ amount }) => amount,
        phone: [1, 'end'],
      },
      {
        key: 'status',
        head: t('common.field.status'),
        width: '100px',
        text: statusName,
        cell: (line) => <StatusBadge status={line.status} label={statusName(line)} />,
        phone: [2, 'end'],
      },
      {
        key: 'entry',
        head: t('common.field.journalEntry'),
        width: '80px',
        text: ({ journal_entry_id: id }) => (id === null ? '—' : `#${id}`),
        isCode: true,
      },
    ];
  }, [invoices, periodName, t]);
  const title = t('revenue.page.title');
  return (
    <>
      <FigureTable label={title} columns={columns} rows={lines} mark={({ status }) => statusColor(status)} />
      <PrintedReport title={title} period={today}>
        <PrintedTable columns={columns} rows={lines} />
      </PrintedReport>
    </>
  );
}
