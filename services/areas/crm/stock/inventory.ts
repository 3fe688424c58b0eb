import { daysBetween, today } from '../../../../common/values/days';
import { boundaryTime, localTime } from '../../../core/days';
import { day, decimal, flag, int, text } from '../../../core/fields';
import { groupBy } from '../../../core/groupBy';
import { Refusal } from '../../../core/refusal';
import type { Store } from '../../../core/store';
import { decimalText, roundToFourDecimals } from '../../../crm/amounts';
import { type StockRow, stockRows, totals } from '../../../crm/stock/stock';
import type { Move, StockBook } from '../../../crm/stock/stockBook';
import { itemKey, itemNames, type StockItem, stockItems } from '../../../crm/stock/stockItems';
import { stockBook } from '../../../crm/stock/stockOrders';
import { defaultWarehouse, reorderPoints, warehouses } from '../../../crm/stock/stockSettings';
import { crm } from '../../../services';

/** Stock in the warehouses, its movements and its value. Error messages are fixed English sentences. */

const BASE = '/api/v1/inventory';

const place = (company: Store, id: number) => {
  const found = company.get(warehouses).find((one) => one.id === id);
  return {
    warehouse_id: id,
    warehouse_code: found?.code ?? '',
    warehouse_name_bn: found?.name_bn ?? '',
  };
};

const reorderPointOf = (company: Store, item: StockItem) =>
  company.get(reorderPoints).get(itemKey(item)) ?? null;

function stockJson(company: Store, book: StockBook, row: StockRow) {
  const point = reorderPointOf(company, row);
  return {
    ...itemNames(company, row),
    ...place(company, row.warehouse_id),
    on_hand: decimalText(row.on_hand),
    reserved: decimalText(row.reserved),
    available: decimalText(row.on_hand - row.reserved),
    avg_unit_cost: row.avg_unit_cost.toFixed(4),
    reorder_point: point === null ? null : decimalText(point),
    lot_tracked: book.isTracked(row),
    never_stocked: row.never_stocked,
  };
}

function moveJson(company: Store, book: StockBook, { at, type, lot_id, ...move }: Move) {
  const lot = lot_id === null ? undefined : book.lots[lot_id - 1];
  return {
    ...itemNames(company, move),
    id: move.id,
    occurred_at: localTime(at),
    move_type: type,
    qty: decimalText(Math.abs(move.qty || move.reserved)),
    unit_cost: move.unit_cost === null ? null : move.unit_cost.toFixed(4),
    lot_no: lot?.lot_no ?? null,
    expiry_date: lot?.expiry_date ?? null,
    ref_entity: move.ref_entity,
    ref_id: move.ref_id,
    note: move.note,
    warehouse_code: place(company, move.warehouse_id).warehouse_code,
  };
}

const daysUntil = (date: string | null) => (date === null ? null : daysBetween(today(), date));

/** Lots by warehouse, sorted by expiry date. */
function stockLots(company: Store) {
  const book = stockBook(company);
  return [...book.shelves]
    .flatMap((shelf) => book.lotsByExpiry(shelf))
    .sort((one, other) => (one.lot.expiry_date ?? '9').localeCompare(other.lot.expiry_date ?? '9'));
}

const lotJson =
  (company: Store) =>
  ({ lot, on_hand }: ReturnType<typeof stockLots>[number]) => {
    const { warehouse_name_bn: _, ...known } = place(company, lot.warehouse_id);
    return {
      ...itemNames(company, lot),
      ...known,
      lot_id: lot.id,
      lot_no: lot.lot_no,
      expiry_date: lot.expiry_date,
      days_left: daysUntil(lot.expiry_date),
      on_hand: decimalText(on_hand),
    };
  };

/** Rounded per row, so that the rows add up to the total. */
const stockValue = ({ on_hand, avg_unit_cost }: StockRow) => roundToFourDecimals(on_hand * avg_unit_cost);

function valuedJson(company: Store, row: StockRow) {
  const { warehouse_name_bn: _, ...known } = place(company, row.warehouse_id);
  return {
    ...itemNames(company, row),
    ...known,
    on_hand: decimalText(row.on_hand),
    avg_unit_cost: row.avg_unit_cost.toFixed(4),
    value: decimalText(stockValue(row)),
  };
}

export default [
  crm.get(
    `${BASE}/stock/`,
    { query: { include_empty: flag.optional(), warehouse_id: int.optional() } },
    ({ company, query }) => {
      const book = stockBook(company);
      return stockRows(company)
        .filter(
          (row) =>
            (query.include_empty || row.on_hand !== 0) &&
            (query.warehouse_id === undefined || row.warehouse_id === query.warehouse_id),
        )
        .map((row) => stockJson(company, book, row));
    },
  ),

  crm.get(`${BASE}/low-stock/`, {}, ({ company }) =>
    [...groupBy(stockRows(company), itemKey).values()].flatMap((rows) => {
      const [row] = rows;
      const point = row ? reorderPointOf(company, row) : null;
      const { available } = totals(rows);
      if (!row || point === null || available > point) return [];
      const { product_name_bn: _, product_name_en: __, ...names } = itemNames(company, row);
      return [{ ...names, available: decimalText(available), reorder_point: decimalText(point) }];
    }),
  ),

  crm.get(
    `${BASE}/moves/`,
    {
      query: {
        product_id: int.optional(),
        warehouse_id: int.optional(),
        move_type: text.optional(),
        date_from: day.optional(),
        date_to: day.optional(),
        lot_no: text.optional(),
        limit: int,
        offset: int,
      },
    },
    ({ company, query }) => {
      const book = stockBook(company);
      const first = query.date_from ? boundaryTime(query.date_from, 'first') : Number.NEGATIVE_INFINITY;
      const last = query.date_to ? boundaryTime(query.date_to, 'last') : Number.POSITIVE_INFINITY;
      const lots = new Set(book.lots.filter(({ lot_no }) => lot_no === query.lot_no).map(({ id }) => id));
      const found = book.moves
        .filter(
          (move) =>
            (!query.product_id || move.product_id === query.product_id) &&
            (!query.warehouse_id || move.warehouse_id === query.warehouse_id) &&
            (!query.move_type || move.type === query.move_type) &&
            (!query.lot_no || lots.has(move.lot_id ?? 0)) &&
            move.at >= first &&
            move.at <= last,
        )
        // Latest first, also for moves with the same time.
        .reverse()
        .sort((one, other) => other.at - one.at);
      return {
        count: found.length,
        results: found
          .slice(query.offset, query.offset + query.limit)
          .map((move) => moveJson(company, book, move)),
      };
    },
  ),

  crm.get(
    `${BASE}/lots/`,
    {
      query: {
        product_id: int.optional(),
        variant_id: int.optional(),
        warehouse_id: int.optional(),
        include_empty: flag.optional(),
      },
    },
    ({ company, query }) =>
      stockLots(company)
        .filter(
          ({ lot, on_hand }) =>
            (query.include_empty || on_hand > 0) &&
            (!query.product_id || lot.product_id === query.product_id) &&
            (query.variant_id === undefined || lot.variant_id === query.variant_id) &&
            (!query.warehouse_id || lot.warehouse_id === query.warehouse_id),
        )
        .map(lotJson(company)),
  ),
  crm.get(`${BASE}/expiring/`, { query: { days: int } }, ({ company, query }) =>
    stockLots(company)
      .filter(
        ({ lot, on_hand }) => on_hand > 0 && (daysUntil(lot.expiry_date) ?? query.days + 1) <= query.days,
      )
      .map(lotJson(company)),
  ),

  crm.get(`${BASE}/products/`, { query: { q: text.optional() } }, ({ company, query }) => {
    const word = query.q?.toLowerCase() ?? '';
    const found = stockItems(company).filter(({ product, variant }) =>
      `${product.sku} ${variant?.sku ?? ''} ${product.name_bn} ${product.name_en}`
        .toLowerCase()
        .includes(word),
    );
    return [...new Set(found.map(({ product }) => product))].slice(0, 50).map((product) => ({
      id: product.id,
      sku: product.sku,
      name_bn: product.name_bn,
      name_en: product.name_en,
      variants: product.variants.map(({ id, sku, attrs }) => ({ id, sku, attrs })),
    }));
  }),

  crm.get(`${BASE}/lookup/`, { query: { code: text } }, ({ company, query }) => {
    const code = query.code.toLowerCase();
    const items = stockItems(company);
    const exactly = items.filter(({ variant }) => variant?.sku.toLowerCase() === code);
    const ofProduct = items.filter(({ product }) =>
      [product.sku, product.barcode].some((known) => known.toLowerCase() === code),
    );
    const found = exactly.length > 0 ? exactly : ofProduct;
    const [item] = found;
    if (!item) throw new Refusal(404, 'no item with this code', 'not_found');
    if (new Set(found.map(({ product }) => product)).size > 1) {
      throw new Refusal(409, 'more than one item has this code', 'ambiguous_code');
    }
    const { product, variant } = item;
    const needs_variant = exactly.length === 0 && variant !== null;
    const named = { product_id: product.id, variant_id: needs_variant ? 0 : item.variant_id };
    // Orders and stock counts only use the default warehouse.
    const main = defaultWarehouse(company);
    const rows = stockRows(company).filter(
      (row) =>
        row.warehouse_id === main &&
        (needs_variant ? row.product_id === product.id : itemKey(row) === itemKey(item)),
    );
    const { on_hand, available } = totals(rows);
    return {
      ...named,
      product_sku: product.sku,
      variant_sku: needs_variant ? null : (variant?.sku ?? null),
      name_bn: product.name_bn,
      name_en: product.name_en,
      on_hand: decimalText(on_hand),
      available: decimalText(available),
      needs_variant,
      variants: needs_variant ? product.variants.map(({ sku, attrs }) => ({ sku, attrs })) : [],
    };
  }),

  crm.get(
    `${BASE}/cogs/`,
    {
      query: { product_id: int, qty: decimal.transform(Number), variant_id: int.default(0) },
    },
    ({ company, query }) => {
      const rows = stockRows(company).filter((one) => itemKey(one) === itemKey(query));
      // Prefers the first row with a cost: items that are only stocked in another warehouse have their cost there.
      const row = rows.find(({ avg_unit_cost }) => avg_unit_cost > 0) ?? rows[0];
      if (!row) throw new Refusal(404, 'product not found', 'not_found');
      return {
        cogs: roundToFourDecimals(row.avg_unit_cost * query.qty).toFixed(4),
        avg_unit_cost: row.avg_unit_cost.toFixed(4),
      };
    },
  ),

  crm.get(`${BASE}/valuation/`, {}, ({ company }) => {
    const rows = stockRows(company).filter(({ on_hand }) => on_hand > 0);
    return {
      items: rows.map((row) => valuedJson(company, row)),
      total_value: decimalText(roundToFourDecimals(rows.reduce((sum, row) => sum + stockValue(row), 0))),
      costing: stockBook(company).costing,
      uncosted_items: rows.filter(({ avg_unit_cost }) => avg_unit_cost === 0).length,
    };
  }),
];
