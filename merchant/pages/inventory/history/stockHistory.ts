import type { TFunction } from 'i18next';
import type { CsvRow } from '../../../../common/office/values/csv';
import {
  listInventoryMoves,
  STOCK_MOVE_TYPES,
  type StockMove,
  type StockMoveFilters,
} from '../../../api/stock/inventory';

const STOCK_HISTORY_EXPORT_BATCH = 200;
/** An export contains at most this many movements, the latest ones. */
const STOCK_HISTORY_EXPORT_MAX = 5000;

export async function readHistory(filters: StockMoveFilters) {
  /** By id, as movements that are booked meanwhile shift the batches, which then overlap. */
  const moves = new Map<number, StockMove>();
  let total = 0;
  for (let offset = 0; offset < STOCK_HISTORY_EXPORT_MAX; offset += STOCK_HISTORY_EXPORT_BATCH) {
    const { count, results } = await listInventoryMoves(filters, {
      limit: STOCK_HISTORY_EXPORT_BATCH,
      offset,
    });
    total ||= count;
    for (const move of results) moves.set(move.id, move);
    if (results.length < STOCK_HISTORY_EXPORT_BATCH || offset + results.length >= count) break;
  }
  return { moves: [...moves.values()], total };
}

/** Unknown types are shown as their code. */
export function moveTypeName(t: TFunction, type: string): string {
  const known = STOCK_MOVE_TYPES.find((one) => one === type);
  return known ? t(`inventory.moves.types.${known}`) : type;
}

export const moveCode = ({ product_sku, variant_sku }: StockMove) =>
  [product_sku, variant_sku].filter(Boolean).join(' · ');

export const moveReference = ({ ref_entity, ref_id }: StockMove) =>
  [ref_entity, ref_entity && ref_id && `#${ref_id}`].filter(Boolean).join(' ');

export const historyFile = (
  moves: readonly StockMove[],
  t: TFunction,
  name: (bn: string, en: string | null | undefined) => string,
): CsvRow[] => [
  [
    t('inventory.moves.when'),
    t('inventory.sku'),
    t('inventory.product'),
    t('inventory.warehouse'),
    t('inventory.moves.type'),
    t('inventory.qty'),
    t('inventory.unitCost'),
    t('inventory.moves.lot'),
    t('inventory.moves.expiry'),
    t('inventory.moves.ref'),
    t('inventory.moves.note'),
  ],
  ...moves.map((move) => [
    move.occurred_at,
    moveCode(move),
    name(move.product_name_bn, move.product_name_en),
    move.warehouse_code,
    moveTypeName(t, move.move_type),
    move.qty,
    move.unit_cost,
    move.lot_no,
    move.expiry_date,
    moveReference(move),
    move.note,
  ]),
];
