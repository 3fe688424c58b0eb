import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import type { DocumentLine } from '../../../api/documentLines';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { amountColumn } from '../../../shared/figures/amountColumn';
import { MoneyText } from '../../../shared/MoneyText';

type AmountName = 'unit_price' | 'net_amount' | 'tax_amount' | 'gross_amount';

export function InvoiceLines({ lines }: { lines: readonly DocumentLine[] }) {
  const { t } = useTranslation();
  const amount = (head: string, name: AmountName, phone: DataColumn<DocumentLine>['phone']) =>
    amountColumn(head, lines, (line) => line[name], phone, 'BDT');
  const columns: DataColumn<DocumentLine>[] = [
    { head: '#', width: 48, cell: ({ line_no }) => line_no },
    {
      head: t('common.field.description'),
      phone: [1, 'start'],
      cell: ({ description }) => <b dir="auto">{description || '—'}</b>,
    },
    {
      head: t('ar.invoiceDetail.linesTable.qty'),
      phone: [2, 'start', 'named'],
      end: true,
      cell: ({ qty }) => <MoneyText value={qty} />,
    },
    amount(t('ar.invoiceDetail.linesTable.price'), 'unit_price', [2, 'end', 'named']),
    amount(t('ar.invoiceDetail.summary.net'), 'net_amount', [3, 'start', 'named']),
    amount(t('ar.tax'), 'tax_amount', [3, 'end', 'named']),
    amount(t('ar.invoiceDetail.linesTable.gross'), 'gross_amount', [1, 'end']),
  ];
  return (
    <PageCard title={t('ar.invoiceDetail.linesTitle')}>
      {lines.length > 0 ? (
        <DataTable columns={columns} rows={lines} minWidth={720} />
      ) : (
        <EmptyState title="—">—</EmptyState>
      )}
    </PageCard>
  );
}
