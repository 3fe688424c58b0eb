/*
 * Answers inventory queries for one company: balances per item and warehouse, the ledger of moves,
 * lots, code lookup, costs, valuation and kits. Balances come from stockRows, while moves and lots
 * are read from the ledger and shaped by the Json helpers. itemKey is the shared key that links
 * stock rows, reorder points, lot tracking and kit components. Only the reorder and
 * notification-language PUT handlers change anything, and they ask for a stronger right than the
 * reads. Quantities and values leave as decimal text, unit costs with four decimals.
 */
import { z } from 'zod';
import { day, flag, int, text } from '../core/fields';
import { Refusal } from '../core/refusal';
import type { Store } from '../core/store';
import { decimalText, exact } from '../crm/amounts';
import { isoTime, moment } from '../crm/days';
import { amount, id as oneId } from '../crm/fields';
import { groupBy } from '../crm/groupBy';
import { SEE_STOCK } from '../crm/rights';
import {
  ledger,
  lotTracked,
  type Move,
  reorderPoints,
  type StockRow,
  stockRows,
  stockSettings,
  warehouses,
} from '../crm/stock';
import { itemKey, itemNames, KITS, type StockItem, stockItems } from '../crm/stockItems';
import { today } from '../crm/times';
import { crm } from '../services';
import { connections } from './crmStores';

/** What lies in the warehouses, where it came from and what it is worth. Failures are fixed English sentences. */

const BASE = '/api/v1/inventory';

/**
 * An unknown warehouse keeps its id and gets empty texts, so the row that refers to it is still
 * shown.
 */
const place = (company: Store, id: number) => {
  const found = company.get(warehouses).find((one) => one.id === id);
  return {
    warehouse_id: id,
    warehouse_code: found?.code ?? '',
    warehouse_name_bn: found?.name_bn ?? '',
  };
};

/**
 * Null means that no reorder point was set. A stored 0 is a real point and survives the ??
 * operator.
 */
const pointOf = (company: Store, item: StockItem) => company.get(reorderPoints).get(itemKey(item)) ?? null;

/**
 * Available is what is on hand less what is reserved, so 10 on hand with 3 reserved gives 7. The
 * reorder point and the lot flag belong to the item, so its rows in different warehouses show the
 * same ones.
 */
function stockJson(company: Store, row: StockRow) {
  const point = pointOf(company, row);
  return {
    ...itemNames(company, row),
    ...place(company, row.warehouse_id),
    on_hand: decimalText(row.on_hand),
    reserved: decimalText(row.reserved),
    available: decimalText(row.on_hand - row.reserved),
    avg_unit_cost: row.avg_unit_cost.toFixed(4),
    reorder_point: point === null ? null : decimalText(point),
    lot_tracked: company.get(lotTracked).has(itemKey(row)),
    never_stocked: row.never_stocked,
  };
}

/** What is left to sell of an item, wherever it lies. */
function totals(rows: readonly StockRow[]) {
  // Rows with 5 and 8 on hand, of which 2 and 0 are reserved, give 13 on hand and 11 available. An
  // empty list gives zeros, which the kits handler relies on for a component without stock rows.
  const sum = (figure: (row: StockRow) => number) => rows.reduce((total, row) => total + figure(row), 0);
  const on_hand = sum((row) => row.on_hand);
  return { on_hand, available: on_hand - sum((row) => row.reserved) };
}

/**
 * The ledger keeps signed quantities, but the sign is dropped here: a move of -3 goes out as 3,
 * next to its move_type. A move without a lot finds none and gets null for lot_no and expiry_date.
 */
function moveJson(company: Store, { at, type, lot_id, ...move }: Move) {
  const lot = company.get(ledger).lots.find(({ id }) => id === lot_id);
  return {
    ...itemNames(company, move),
    id: move.id,
    occurred_at: isoTime(at),
    move_type: type,
    qty: decimalText(Math.abs(move.qty)),
    unit_cost: move.unit_cost === null ? null : move.unit_cost.toFixed(4),
    lot_no: lot?.lot_no ?? null,
    expiry_date: lot?.expiry_date ?? null,
    ref_entity: move.ref_entity,
    ref_id: move.ref_id,
    note: move.note,
    warehouse_code: place(company, move.warehouse_id).warehouse_code,
  };
}

/**
 * A date three days ahead gives 3, today gives 0 and a past date gives a negative number. Null
 * stays null for a lot without an expiry date; the expiring handler then puts in one day more than
 * was asked for, so such a lot is never listed there.
 */
const daysUntil = (date: string | null) =>
  date === null ? null : Math.round((Date.parse(date) - Date.parse(today())) / 86_400_000);

/** Each lot in each warehouse, the first to go off first. */
function stockLots(company: Store) {
  // A lot's balance is worked out from its signed moves: +10 and -4 in one warehouse leave 6.
  // Moves without a lot play no part, and a lot that lies in two warehouses gives two entries.
  const { lots, moves } = company.get(ledger);
  const inLots = moves.filter(({ lot_id }) => lot_id !== null);
  // The space in the key keeps lot 1 in warehouse 12 apart from lot 11 in warehouse 2. In the sort
  // below, '9' stands in for a missing expiry date; it compares after dates whose year starts with
  // 1 or 2, so lots without a date come last.
  return [...groupBy(inLots, ({ lot_id, warehouse_id }) => `${lot_id} ${warehouse_id}`).values()]
    .flatMap((list) => {
      const lot = lots.find(({ id }) => id === list[0]?.lot_id);
      // A group whose lot is not in the ledger's list is left out; flatMap turns the empty array
      // into no entry.
      if (!lot || !list[0]) return [];
      const on_hand = list.reduce((sum, { qty }) => sum + qty, 0);
      return [{ lot, on_hand, warehouse_id: list[0].warehouse_id }];
    })
    .sort((one, other) => (one.lot.expiry_date ?? '9').localeCompare(other.lot.expiry_date ?? '9'));
}

/**
 * Takes the company first so that the lots and expiring handlers can pass the result to map.
 */
const lotJson =
  (company: Store) =>
  ({ lot, on_hand, warehouse_id }: ReturnType<typeof stockLots>[number]) => {
    // Destructuring into _ takes the warehouse name out, so only the id and the code are sent.
    const { warehouse_name_bn: _, ...known } = place(company, warehouse_id);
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

/**
 * The value is computed from the unrounded average cost, not from the four-decimal text beside it.
 * 12 on hand at 2.5 are worth 30.
 */
function valuedJson(company: Store, row: StockRow) {
  const { warehouse_name_bn: _, ...known } = place(company, row.warehouse_id);
  return {
    ...itemNames(company, row),
    ...known,
    on_hand: decimalText(row.on_hand),
    avg_unit_cost: row.avg_unit_cost.toFixed(4),
    value: decimalText(exact(row.on_hand * row.avg_unit_cost)),
  };
}

/**
 * The first route hides rows with exactly 0 on hand unless include_empty is set, so a negative
 * balance stays visible. The lots, expiring and valuation handlers differ here: they want more
 * than 0.
 */
export default [
  crm.get(
    `${BASE}/stock/`,
    { right: SEE_STOCK, query: { include_empty: flag.optional(), warehouse_id: int.optional() } },
    ({ company, query }) =>
      stockRows(company)
        .filter(
          (row) =>
            (query.include_empty || row.on_hand !== 0) &&
            (query.warehouse_id === undefined || row.warehouse_id === query.warehouse_id),
        )
        .map((row) => stockJson(company, row)),
  ),

  crm.get(`${BASE}/low-stock/`, { right: SEE_STOCK }, ({ company }) =>
    [...groupBy(stockRows(company), itemKey).values()].flatMap((rows) => {
      // The rows of a group share one item, so the first can stand for all of them when the
      // reorder point and names are looked up. Availability is summed over the warehouses before
      // it is compared.
      const [row] = rows;
      const point = row ? pointOf(company, row) : null;
      const { available } = totals(rows);
      // Reaching the point already counts as low: with a point of 5, an item with 5 available is
      // listed and one with 6 is not. Items without a point are skipped.
      if (!row || point === null || available > point) return [];
      const { product_name_bn: _, product_name_en: __, ...names } = itemNames(company, row);
      return [{ ...names, available: decimalText(available), reorder_point: decimalText(point) }];
    }),
  ),

  crm.get(
    `${BASE}/moves/`,
    {
      right: SEE_STOCK,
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
      const { moves, lots } = company.get(ledger);
      // A missing date becomes an infinity, so the comparisons below need no special case for an
      // open end.
      const first = query.date_from ? moment(query.date_from, 'first') : Number.NEGATIVE_INFINITY;
      const last = query.date_to ? moment(query.date_to, 'last') : Number.POSITIVE_INFINITY;
      // If a lot number is asked for but unknown, this is undefined and the filter rejects every
      // move, where ignoring it would return the whole ledger.
      const lot = query.lot_no && lots.find(({ lot_no }) => lot_no === query.lot_no);
      // filter returns a new array, so reversing it to put the latest entries first does not
      // disturb the ledger.
      const found = moves
        .filter(
          (move) =>
            (!query.product_id || move.product_id === query.product_id) &&
            (!query.warehouse_id || move.warehouse_id === query.warehouse_id) &&
            (!query.move_type || move.type === query.move_type) &&
            (!query.lot_no || (lot && move.lot_id === lot.id)) &&
            move.at >= first &&
            move.at <= last,
        )
        .reverse();
      // The count covers all matches before paging, so a client can work out the number of pages.
      // Offset 20 with limit 10 returns the matches at positions 20 to 29, counted from 0.
      return {
        count: found.length,
        results: found.slice(query.offset, query.offset + query.limit).map((move) => moveJson(company, move)),
      };
    },
  ),

  crm.get(
    `${BASE}/lots/`,
    {
      right: SEE_STOCK,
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
          ({ lot, on_hand, warehouse_id }) =>
            (query.include_empty || on_hand > 0) &&
            (!query.product_id || lot.product_id === query.product_id) &&
            (query.variant_id === undefined || lot.variant_id === query.variant_id) &&
            (!query.warehouse_id || warehouse_id === query.warehouse_id),
        )
        .map(lotJson(company)),
  ),
  crm.get(`${BASE}/expiring/`, { right: SEE_STOCK, query: { days: int } }, ({ company, query }) =>
    stockLots(company)
      .filter(
        ({ lot, on_hand }) => on_hand > 0 && (daysUntil(lot.expiry_date) ?? query.days + 1) <= query.days,
      )
      .map(lotJson(company)),
  ),

  crm.get(`${BASE}/products/`, { right: SEE_STOCK, query: { q: text.optional() } }, ({ company, query }) => {
    // Without a query the word is empty, which every text includes, so the first 50 products are
    // returned.
    const word = query.q?.toLowerCase() ?? '';
    const found = stockItems(company).filter(({ product, variant }) =>
      `${product.sku} ${variant?.sku ?? ''} ${product.name_bn} ${product.name_en}`
        .toLowerCase()
        .includes(word),
    );
    // A product with several variants can match several times. The Set compares by identity, so it
    // relies on those items sharing one product object, and it must run before the cut so that 50
    // means products, not variants.
    return [...new Set(found.map(({ product }) => product))].slice(0, 50).map((product) => ({
      id: product.id,
      sku: product.sku,
      name_bn: product.name_bn,
      name_en: product.name_en,
      variants: product.variants.map(({ id, sku, attrs }) => ({ id, sku, attrs })),
    }));
  }),

  crm.get(`${BASE}/lookup/`, { right: SEE_STOCK, query: { code: text } }, ({ company, query }) => {
    // Codes are compared in lower case on both sides, so the case in which one is typed does not
    // matter.
    const code = query.code.toLowerCase();
    const items = stockItems(company);
    const exactly = items.filter(({ variant }) => variant?.sku.toLowerCase() === code);
    const ofProduct = items.filter(({ product }) =>
      [product.sku, product.barcode].some((known) => known.toLowerCase() === code),
    );
    // A match on a variant's own SKU wins; the product's SKU and barcode count only when no
    // variant matches.
    const found = exactly.length > 0 ? exactly : ofProduct;
    const [item] = found;
    if (!item) throw new Refusal(404, 'no item with this code', 'not_found');
    // Several items of one product are fine, since they are its variants. Only a code shared by
    // different products is refused, because picking one could show the wrong stock.
    if (new Set(found.map(({ product }) => product)).size > 1) {
      throw new Refusal(409, 'more than one item has this code', 'ambiguous_code');
    }
    const { product, variant } = item;
    // True when the code named a product that has variants, so the caller still has to choose one.
    // The response then lists the variants and sends variant_id 0 for "not chosen yet".
    const needs_variant = exactly.length === 0 && variant !== null;
    const named = { product_id: product.id, variant_id: needs_variant ? 0 : item.variant_id };
    // While the variant is open, the totals cover all variants of the product; otherwise they
    // cover just the matched item, in all warehouses.
    const rows = stockRows(company).filter((row) =>
      needs_variant ? row.product_id === product.id : itemKey(row) === itemKey(item),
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
    { right: SEE_STOCK, query: { product_id: int, qty: text.transform(Number), variant_id: int.default(0) } },
    ({ company, query }) => {
      // The query can serve as an item because it carries product_id and variant_id, the latter 0
      // when omitted. A quantity of 3 at an average cost of 2.5 gives '7.5000'.
      const row = stockRows(company).find((one) => itemKey(one) === itemKey(query));
      if (!row) throw new Refusal(404, 'product not found', 'not_found');
      return {
        cogs: exact(row.avg_unit_cost * query.qty).toFixed(4),
        avg_unit_cost: row.avg_unit_cost.toFixed(4),
      };
    },
  ),

  crm.get(`${BASE}/valuation/`, { right: SEE_STOCK }, ({ company }) => {
    // Rows at or below zero are left out, so a negative balance does not lower the total value.
    const rows = stockRows(company).filter(({ on_hand }) => on_hand > 0);
    return {
      items: rows.map((row) => valuedJson(company, row)),
      total_value: decimalText(exact(rows.reduce((sum, row) => sum + row.on_hand * row.avg_unit_cost, 0))),
      costing: company.get(stockSettings).method,
      uncosted_items: rows.filter(({ avg_unit_cost }) => avg_unit_cost === 0).length,
    };
  }),

  crm.get(`${BASE}/kits/`, { right: SEE_STOCK }, ({ company }) => {
    // KITS is one fixed list that is served to tenant 1 only; other tenants get an empty list.
    if (company.tenantId !== 1) return [];
    const left = groupBy(stockRows(company), itemKey);
    return KITS.map(({ product_id, components }) => {
      const { product_sku, product_name_bn, product_name_en } = itemNames(company, {
        product_id,
        variant_id: 0,
      });
      // How many kits each component allows. With 7 available at 2 per kit and 10 at 1 per kit
      // this is 3.5 and 10; the scarcest one decides, and rounding down gives 3 kits. Math.max
      // below keeps the figure at 0 when more is reserved than is on hand.
      const makes = components.map((one) => totals(left.get(itemKey(one)) ?? []).available / one.qty);
      return {
        product_id,
        variant_id: 0,
        sku: product_sku,
        name_bn: product_name_bn,
        name_en: product_name_en,
        available: decimalText(Math.max(0, Math.floor(Math.min(...makes)))),
        components: components.map((one) => {
          const names = itemNames(company, one);
          const { product_id: product, variant_id, qty } = one;
          const sku = names.variant_sku ?? names.product_sku;
          return { product_id: product, variant_id, sku, qty: decimalText(qty) };
        }),
      };
    });
  }),

  crm.get(`${BASE}/warehouses/`, { right: SEE_STOCK }, ({ company }) => company.get(warehouses)),

  crm.put(
    `${BASE}/reorder/`,
    {
      right: 'feature.adjust_stock',
      body: { product_id: oneId, variant_id: oneId.optional(), reorder_point: amount.nullable() },
    },
    ({ company, body: { reorder_point, ...item } }) => {
      // The null comes before the spread, so it applies only when no variant_id was sent.
      const key = itemKey({ variant_id: null, ...item });
      // Checking the key against the known items keeps points from being stored for products that
      // do not exist.
      if (!stockItems(company).some((one) => itemKey(one) === key)) {
        throw new Refusal(404, 'product not found', 'not_found');
      }
      // Null removes the point, which takes the item off the low-stock list. A point of 0 is
      // stored and lists the item once nothing is available.
      if (reorder_point === null) company.get(reorderPoints).delete(key);
      else company.get(reorderPoints).set(key, reorder_point);
      return {};
    },
  ),

  crm.get(`${BASE}/settings/`, { right: SEE_STOCK }, ({ company }) => ({
    mode: company.get(stockSettings).mode,
  })),
  crm.get(`${BASE}/costing/`, { right: SEE_STOCK }, ({ company }) => ({
    method: company.get(stockSettings).method,
  })),
  crm.get(`${BASE}/woo-push/`, { right: SEE_STOCK }, ({ company }) => ({
    enabled: company.get(stockSettings).push_enabled,
    stores: company.get(connections).filter(({ active }) => active).length,
    tracking_mode: company.get(stockSettings).mode,
  })),
  crm.get(`${BASE}/notification-language/`, { right: SEE_STOCK }, ({ company }) => ({
    language: company.get(stockSettings).language,
  })),
  crm.put(
    `${BASE}/notification-language/`,
    { right: 'feature.adjust_stock', body: { language: z.enum(['en', 'bn']) } },
    ({ company, body }) => {
      // Merges into the stored settings object, so the mode, costing method and push setting stay
      // as they are.
      Object.assign(company.get(stockSettings), body);
      return body;
    },
  ),
];
