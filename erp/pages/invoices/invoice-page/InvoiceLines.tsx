import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import type { DocumentLine } from '../../../api/receivables';
import { useTranslation } from '../../../frame/useTranslation';
import { longestFraction } from '../../../shared/figures/decimals';
import { MoneyText } from '../../../shared/MoneyText';
import { NothingYet } from '../../../shared/NothingYet';

type AmountName = 'unit_price' | 'net_amount' | 'tax_amount' | 'gross_amount';

/** What was sold. */
export function InvoiceLines({ lines }: { lines: readonly DocumentLine[] }) {
  const { t } = useTranslation();
  const amount = (head: string, name: AmountName): DataColumn<DocumentLine> => {
    const decimals = longestFraction(lines, (line) => line[name]);
    return {
      head,
      end: true,
      cell: (line) => <MoneyText value={line[name]} suffix="BDT" decimals={decimals} />,
    };
  };
  const columns: DataColumn<DocumentLine>[] = [
    { head: '#', width: 48, cell: ({ line_no }) => line_no },
    {
      head: t('common.field.description'),
      cell: ({ description }) => <b dir="auto">{description || '—'}</b>,
    },
    { head: t('ar.invoiceDetail.linesTable.qty'), end: true, cell: ({ qty }) => <MoneyText value={qty} /> },
    amount(t('ar.invoiceDetail.linesTable.price'), 'unit_price'),
    amount(t('ar.invoiceDetail.summary.net'), 'net_amount'),
    amount(t('ar.tax'), 'tax_amount'),
    amount(t('ar.invoiceDetail.linesTable.gross'), 'gross_amount'),
  ];
  return (
    <PageCard title={t('ar.invoiceDetail.linesTitle')}>
      {lines.length > 0 ? (
        <DataTable columns={columns} rows={lines} minWidth={720} />
      ) : (
        <NothingYet title="—">—</NothingYet>
      )}
    </PageCard>
  );
}
