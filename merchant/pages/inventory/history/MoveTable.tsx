import { useTranslation } from 'react-i18next';
import { DataTable } from '../../../../common/office/table/DataTable';
import { formatMoment } from '../../../../common/office/values/dates';
import type { StockMove } from '../../../api/stock/inventory';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import { moveCode, moveReference, moveTypeName } from './stockHistory';

export function MoveTable({ moves }: { moves: readonly StockMove[] }) {
  const { t } = useTranslation();
  return (
    <DataTable<StockMove>
      rows={moves}
      minWidth={1040}
      striped={false}
      columns={[
        {
          head: t('inventory.moves.when'),
          phone: [3, 'start'],
          cell: ({ occurred_at }) => <bdi>{formatMoment(occurred_at)}</bdi>,
        },
        {
          head: t('inventory.sku'),
          phone: [1, 'start'],
          cell: (move) => <bdi dir="ltr">{moveCode(move)}</bdi>,
        },
        {
          head: t('inventory.warehouse'),
          phone: [2, 'next'],
          cell: ({ warehouse_code }) => <bdi>{warehouse_code}</bdi>,
        },
        {
          head: t('inventory.moves.type'),
          phone: [2, 'start'],
          cell: ({ move_type }) => moveTypeName(t, move_type),
        },
        {
          head: t('inventory.qty'),
          phone: [1, 'end'],
          end: true,
          cell: ({ qty }) => <ExactFigure value={qty} strong />,
        },
        {
          head: t('inventory.unitCost'),
          phone: [2, 'end', 'named'],
          end: true,
          cell: ({ unit_cost }) => (unit_cost ? <ExactFigure value={unit_cost} /> : '—'),
        },
        {
          head: t('inventory.moves.lot'),
          phone: [4, 'start', 'named'],
          cell: ({ lot_no, expiry_date }) =>
            lot_no ? <bdi dir="ltr">{[lot_no, expiry_date].filter(Boolean).join(' · ')}</bdi> : '—',
        },
        {
          head: t('inventory.moves.ref'),
          phone: [3, 'end'],
          cell: (move) => <bdi dir="ltr">{moveReference(move) || '—'}</bdi>,
        },
        {
          head: t('inventory.moves.note'),
          phone: [5, 'start'],
          cell: ({ note }) => note && <bdi>{note}</bdi>,
        },
      ]}
    />
  );
}
