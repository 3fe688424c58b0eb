import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import type { DocumentLine } from '../../../api/documentLines';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { amountColumn } from '../../../shared/figures/amountColumn';

type AmountName = 'unit_price' | 'net_amount' | 'tax_amount' | 'gross_amount';

export function BillLines({ lines }: { lines: readonly DocumentLine[] }) {
  const { t } = useTranslation();
  const amount = (head: string, name: AmountName, phone: DataColumn<DocumentLine>['phone']) =>
    amountColumn(head, lines, (line) => line[name], phone);
  return (
    <PageCard title={t('ap.detail.billLinesTitle')}>
      <DataTable
        empty={
          <EmptyState title={t('ap.detail.noLinesTitle')}>{t('ap.detail.noLinesDescription')}</EmptyState>
        }
        minWidth={720}
        rows={lines}
        columns={[
          { head: '#', width: 48, cell: ({ line_no }) => line_no },
          {
            head: t('common.field.description'),
            phone: [1, 'start'],
            cell: ({ description }) => <b dir="auto">{description || '—'}</b>,
          },
          {
            head: t('common.field.quantity'),
            phone: [2, 'start', 'named'],
            end: true,
            cell: ({ qty }) => qty,
          },
          amount(t('common.field.unitPrice'), 'unit_price', [2, 'end', 'named']),
          amount(t('common.field.net'), 'net_amount', [3, 'start', 'named']),
          amount(t('common.field.tax'), 'tax_amount', [3, 'end', 'named']),
          amount(t('common.field.total'), 'gross_amount', [1, 'end']),
        ]}
      />
    </PageCard>
  );
}
