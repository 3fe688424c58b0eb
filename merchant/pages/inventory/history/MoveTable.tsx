import { useTranslation } from 'react-i18next';
import { DataTable } from '../../../../common/office/table/DataTable';
import type { StockMove } from '../../../api/stock/inventory';
import { Figure } from '../../../shared/stock/Figure';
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
          cell: ({ occurred_at }) => <bdi>{new Date(occurred_at).toLocaleString()}</bdi>,
        },
        { head: t('inventory.sku'), cell: (move) => <bdi dir="ltr">{moveCode(move)}</bdi> },
        { head: t('inventory.warehouse'), cell: ({ warehouse_code }) => <bdi>{warehouse_code}</bdi> },
        { head: t('inventory.moves.type'), cell: ({ move_type }) => moveTypeName(t, move_type) },
        { head: t('inventory.qty'), end: true, cell: ({ qty }) => <Figure value={qty} strong /> },
        {
          head: t('inventory.unitCost'),
          end: true,
          cell: ({ unit_cost }) => (unit_cost ? <Figure value={unit_cost} /> : '—'),
        },
        {
          head: t('inventory.moves.lot'),
          cell: ({ lot_no, expiry_date }) =>
            lot_no ? <bdi dir="ltr">{[lot_no, expiry_date].filter(Boolean).join(' · ')}</bdi> : '—',
        },
        { head: t('inventory.moves.ref'), cell: (move) => <bdi dir="ltr">{moveReference(move) || '—'}</bdi> },
        { head: t('inventory.moves.note'), cell: ({ note }) => note && <bdi>{note}</bdi> },
      ]}
    />
  );
}
