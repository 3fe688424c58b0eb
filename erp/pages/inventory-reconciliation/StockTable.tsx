import { useInfiniteScroll } from '../../../common/loading/useInfiniteScroll';
import { Ltr } from '../../../common/office/Ltr';
import { NumberField } from '../../../common/office/NumberField';
import { DataTable } from '../../../common/office/table/DataTable';
import type { InventoryRecon } from '../../api/books/reports';
import { useTranslation } from '../../frame/useTranslation';
import { maxDecimals } from '../../shared/figures/decimals';
import { MoneyText } from '../../shared/MoneyText';
import { NamedButton } from '../../shared/NamedButton';
import { COUNTED, varianceOf } from './variance';

export type StockRow = InventoryRecon['items'][number];
/** The typed quantities by item id. */
export type Counts = Readonly<Record<number, string>>;

interface StockTableProps {
  rows: readonly StockRow[];
  /** The stock of another date, which can't be adjusted. */
  isOld: boolean;
  counts: Counts;
  onCount(itemId: number, text: string): void;
  onAdjust(row: StockRow): void;
}

export function StockTable({ rows, isOld, counts, onCount, onAdjust }: StockTableProps) {
  const { t } = useTranslation();
  const { shown, end } = useInfiniteScroll(rows.length);
  const decimals = {
    cost: maxDecimals(rows, ({ avg_unit_cost }) => avg_unit_cost),
    value: maxDecimals(rows, ({ value_on_hand }) => value_on_hand),
  };
  return (
    <>
      <DataTable
        minWidth={720}
        rows={rows.slice(0, shown)}
        columns={[
          {
            head: t('iva.reconciliation.item'),
            phone: [1, 'start'],
            cell: ({ name }) => <b>{<bdi>{name}</bdi>}</b>,
          },
          {
            head: t('iva.reconciliation.bookQty'),
            phone: [2, 'start', 'named'],
            end: true,
            cell: ({ qty_on_hand }) => <Ltr>{qty_on_hand}</Ltr>,
          },
          {
            head: t('iva.reconciliation.avgCost'),
            phone: [2, 'end', 'named'],
            end: true,
            cell: ({ avg_unit_cost }) => <MoneyText value={avg_unit_cost} decimals={decimals.cost} />,
          },
          {
            head: t('iva.reconciliation.bookValue'),
            phone: [1, 'end'],
            end: true,
            cell: ({ value_on_hand }) => <MoneyText value={value_on_hand} decimals={decimals.value} />,
          },
          {
            head: t('iva.reconciliation.physicalQty'),
            phone: [3, 'start', 'named'],
            width: 120,
            cell: (row) => (
              <NumberField
                aria-label={`${t('iva.reconciliation.physicalQty')}: ${row.name}`}
                {...COUNTED}
                value={counts[row.item_id] ?? String(Number(row.qty_on_hand))}
                onChange={(text) => onCount(row.item_id, text)}
              />
            ),
          },
          {
            head: t('iva.reconciliation.varianceQty'),
            phone: [4, 'start', 'named'],
            end: true,
            cell: (row) => <Ltr>{varianceOf(row, counts[row.item_id]).qty}</Ltr>,
          },
          {
            head: t('iva.reconciliation.varianceValue'),
            phone: [4, 'end', 'named'],
            end: true,
            cell: (row) => <MoneyText value={varianceOf(row, counts[row.item_id]).value} />,
          },
          {
            head: t('common.field.actions'),
            phone: [3, 'end'],
            end: true,
            pinned: true,
            cell: (row) => (
              <NamedButton
                about={row.name}
                // Not disabled, as Tab would skip it, and the next count would get into another row.
                data-disabled={isOld || undefined}
                aria-disabled={isOld || undefined}
                onClick={() => isOld || onAdjust(row)}
              >
                {t('iva.reconciliation.recordAdjustment')}
              </NamedButton>
            ),
          },
        ]}
      />
      {end && <div ref={end} />}
    </>
  );
}
