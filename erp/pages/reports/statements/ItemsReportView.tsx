import { Card } from '@mantine/core';
import { memo, useMemo } from 'react';
import type { ItemReport } from '../../../api/books/reports';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { FigureTable } from '../../../shared/figures/FigureTable';
import type { FigureColumn } from '../../../shared/figures/figureColumn';
import { PrintedReport, PrintedTable } from '../../../shared/figures/PrintedReport';
import { ReportCard } from '../../../shared/figures/ReportCard';
import { StatusBadge } from '../../../shared/StatusBadge';

type Row = ItemReport['items'][number];

const nameOf = ({ name, unit }: Row) => `${name} (${unit})`;
const markOf = ({ is_low_stock }: Row) => (is_low_stock ? 'orange' : 'blue');

interface ItemsReportViewProps {
  report: ItemReport;
  month: number;
  year: number;
}

/** The stock movements of a month, and the remaining stock. */
export const ItemsReportView = memo(function ItemsReportView({
  report: { items },
  month,
  year,
}: ItemsReportViewProps) {
  const { t } = useTranslation();
  const columns = useMemo((): FigureColumn<Row>[] => {
    const figure = (
      key: string,
      head: string,
      amount: (row: Row) => string,
      phone: FigureColumn<Row>['phone'] = [2, 'start'],
    ) => ({ key, head, amount, phone, width: '130px', isSigned: true, isQuantity: key !== 'value' });
    return [
      {
        key: 'item',
        head: t('common.field.item'),
        width: 'minmax(0, 1fr)',
        text: nameOf,
        cell: (row) => (
          <>
            <bdi>{nameOf(row)}</bdi>{' '}
            {row.is_low_stock && <StatusBadge status="warning" label={t('common.field.lowStock')} />}
          </>
        ),
        isName: true,
        phone: [1, 'start'],
      },
      figure('in', t('reports.itemTable.purchased'), (row) => row.qty_in),
      figure('out', t('reports.itemTable.used'), (row) => row.qty_out),
      figure('stock', t('common.field.stock'), (row) => row.qty_on_hand),
      figure('value', t('common.field.value'), (row) => row.value_on_hand, [1, 'end']),
    ];
  }, [t]);
  const title = t('reports.reportOptions.items');
  if (items.length === 0) {
    return (
      <Card>
        <EmptyState title={t('reports.empty.itemsTitle')}>{t('reports.empty.itemsDescription')}</EmptyState>
      </Card>
    );
  }
  return (
    <ReportCard title={title}>
      <FigureTable label={title} columns={columns} rows={items} mark={markOf} />
      <PrintedReport title={title} period={`${year}-${String(month).padStart(2, '0')}`}>
        <PrintedTable columns={columns} rows={items} />
      </PrintedReport>
    </ReportCard>
  );
});
