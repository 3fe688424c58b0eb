import { queryOptions } from '@tanstack/react-query';
import { holds } from '../../../common/holds';
import { defineChange } from '../../../common/office/calls/defineChange';
import { mergeEdit } from '../../../common/office/calls/mergeEdit';
import { always, buildQuery, flag, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { newestOf, newIn } from '../../../common/sendOnce';
import { del, get, patch, post, put } from '../request';

/** Stock by warehouse, with its lots, kits and movements. Quantities and money are decimal texts. */

/** A product, or one of its variants; variant 0 is none. */
export interface StockItem {
  product_id: number;
  variant_id?: number | null;
}

/** Calls that change something name a variant only when there is one. */
export const withoutNoVariant = <Item extends StockItem>({ variant_id, ...rest }: Item) => ({
  ...rest,
  ...(variant_id && { variant_id }),
});

export interface ItemNames {
  product_sku: string;
  variant_sku?: string | null;
  product_name_bn: string;
  product_name_en?: string | null;
}

export interface StockRow extends StockItem, ItemNames {
  warehouse_id: number;
  warehouse_code: string;
  warehouse_name_bn: string;
  on_hand: string;
  reserved: string;
  available: string;
  avg_unit_cost: string;
  reorder_point?: string | null;
  lot_tracked: boolean;
  never_stocked: boolean;
}

/** An item at or below its reorder point, over all warehouses. */
export interface LowStockItem extends StockItem {
  product_sku: string;
  variant_sku?: string | null;
  available: string;
  reorder_point: string;
}

export interface StockLot extends StockItem, ItemNames {
  lot_id: number;
  lot_no: string;
  expiry_date: string | null;
  /** Below 0 once expired. */
  days_left: number | null;
  on_hand: string;
  warehouse_id: number;
  warehouse_code: string;
}

export interface Warehouse {
  id: number;
  code: string;
  name_bn: string;
  /** Orders take their goods from here. */
  is_default: boolean;
  active: boolean;
}

export const STOCK_MOVE_TYPES = [
  'purchase_in',
  'sale_out',
  'sale_reserve',
  'reserve_release',
  'return_in',
  'adjust_plus',
  'adjust_minus',
  'transfer_in',
  'transfer_out',
] as const;

export interface StockMove extends ItemNames {
  id: number;
  occurred_at: string;
  move_type: (typeof STOCK_MOVE_TYPES)[number];
  qty: string;
  unit_cost: string | null;
  lot_no: string | null;
  expiry_date: string | null;
  /** What caused it, such as an order. */
  ref_entity: string | null;
  ref_id: number | null;
  note: string | null;
  warehouse_code: string;
}

export interface StockMoveFilters {
  product_id?: number | null;
  warehouse_id?: number | null;
  move_type?: string | null;
  date_from?: string;
  date_to?: string;
  lot_no?: string;
}

type Attributes = Record<string, unknown>;

export interface PickerProduct {
  id: number;
  sku: string;
  name_bn: string;
  name_en: string;
  variants: { id: number; sku: string; attrs: Attributes }[];
}

export interface StockLookupResult extends StockItem {
  product_sku: string;
  variant_sku?: string | null;
  name_bn: string;
  name_en: string;
  on_hand: string;
  available: string;
  /** The code names a product of which one variant has to be chosen. */
  needs_variant: boolean;
  variants?: { sku: string; attrs: Attributes }[];
}

export interface Kit extends StockItem {
  sku: string;
  name_bn: string;
  name_en: string;
  /** How many the stock of its components makes. */
  available: string;
  components: (StockItem & { sku: string; qty: string })[];
}

export type StockTrackingMode = 'off' | 'warn' | 'enforce';
export type CostingMethod = 'avg' | 'fifo';

export interface StockValuation {
  items: (StockItem &
    ItemNames & {
      warehouse_id: number;
      warehouse_code: string;
      on_hand: string;
      avg_unit_cost: string;
      value: string;
    })[];
  total_value: string;
  costing: CostingMethod;
  /** Items in stock without a known cost; they count as worth nothing. */
  uncosted_items: number;
}

export const INVENTORY = '/api/v1/inventory/';

export const listInventoryMoves = (filters: StockMoveFilters, { limit = 50, offset = 0 } = {}) =>
  get<{ count: number; results: StockMove[] }>(
    `${INVENTORY}moves/${buildQuery({
      product_id: whenSet(filters.product_id),
      warehouse_id: whenSet(filters.warehouse_id),
      move_type: whenSet(filters.move_type),
      date_from: whenSet(filters.date_from),
      date_to: whenSet(filters.date_to),
      lot_no: whenSet(filters.lot_no?.trim()),
      limit: always(limit),
      offset: always(offset),
    })}`,
  );

const listLots = (filters: StockItem & { warehouse_id: number }) =>
  get<StockLot[]>(
    `${INVENTORY}lots/${buildQuery({
      product_id: whenSet(filters.product_id),
      variant_id: whenNotNull(filters.variant_id ?? 0),
      warehouse_id: whenSet(filters.warehouse_id),
      // An empty one can be counted up again.
      include_empty: flag(true),
    })}`,
  );

function searchProducts(text: string) {
  const q = text.trim();
  return get<PickerProduct[]>(`${INVENTORY}products/${q && `?q=${encodeURIComponent(q)}`}`);
}

const getCogs = ({ product_id, variant_id, qty }: StockItem & { qty: string }) =>
  get<{ cogs: string; avg_unit_cost: string }>(
    `${INVENTORY}cogs/${buildQuery({
      product_id: always(product_id),
      qty: always(qty),
      variant_id: whenSet(variant_id),
    })}`,
  );

const listWarehouses = () => get<Warehouse[]>(`${INVENTORY}warehouses/`);
const listKits = () => get<Kit[]>(`${INVENTORY}kits/`);

/** Purchasing lies under the same root, since goods that arrive change the stock. */
const ROOT = 'inventory';
export const touchesStock = () => [[ROOT]];

export const stockQueries = {
  /** Every item, also those of which there is nothing. */
  levels: () =>
    queryOptions({
      queryKey: [ROOT, 'stock', 'all', 'with-empty'],
      queryFn: () => get<StockRow[]>(`${INVENTORY}stock/?include_empty=1`),
    }),
  low: () =>
    queryOptions({
      queryKey: [ROOT, 'low-stock'],
      queryFn: () => get<LowStockItem[]>(`${INVENTORY}low-stock/`),
    }),
  moves: (filters: StockMoveFilters, offset: number) =>
    queryOptions({
      queryKey: [ROOT, 'moves', filters, offset],
      queryFn: () => listInventoryMoves(filters, { offset }),
    }),
  lots: () =>
    queryOptions({
      queryKey: [ROOT, 'lots', 'all', 'all'],
      queryFn: () => get<StockLot[]>(`${INVENTORY}lots/`),
    }),
  lotsOf: (row: StockItem & { warehouse_id: number }) =>
    queryOptions({
      queryKey: [ROOT, 'lots', 'adjust', row.product_id, row.variant_id ?? 0, row.warehouse_id],
      queryFn: () => listLots(row),
    }),
  expiring: (days: number) =>
    queryOptions({
      queryKey: [ROOT, 'expiring', days],
      queryFn: () => get<StockLot[]>(`${INVENTORY}expiring/?days=${days}`),
    }),
  products: (text: string) =>
    queryOptions({ queryKey: [ROOT, 'picker', text], queryFn: () => searchProducts(text) }),
  /** A barcode or an SKU, of a product or a variant. */
  byCode: (code: string) =>
    queryOptions({
      queryKey: [ROOT, 'lookup', code],
      queryFn: () => get<StockLookupResult>(`${INVENTORY}lookup/?code=${encodeURIComponent(code)}`),
    }),
  warehouses: () => queryOptions({ queryKey: [ROOT, 'warehouses'], queryFn: listWarehouses }),
  kits: () => queryOptions({ queryKey: [ROOT, 'kits'], queryFn: listKits }),
  valuation: () =>
    queryOptions({
      queryKey: [ROOT, 'valuation'],
      queryFn: () => get<StockValuation>(`${INVENTORY}valuation/`),
    }),
  tracking: () =>
    queryOptions({
      queryKey: [ROOT, 'settings'],
      queryFn: () => get<{ mode?: StockTrackingMode }>(`${INVENTORY}settings/`),
    }),
  costing: () =>
    queryOptions({
      queryKey: [ROOT, 'costing'],
      queryFn: () => get<{ method: CostingMethod }>(`${INVENTORY}costing/`),
    }),
  /** Whether the connected web stores are told the stock. */
  storePush: () =>
    queryOptions({
      queryKey: [ROOT, 'woo-push'],
      queryFn: () =>
        get<{ enabled: boolean; stores: number; tracking_mode: StockTrackingMode }>(`${INVENTORY}woo-push/`),
    }),
  alertLanguage: () =>
    queryOptions({
      queryKey: [ROOT, 'notification-language'],
      queryFn: () => get<{ language: 'en' | 'bn' }>(`${INVENTORY}notification-language/`),
    }),
};

/** A lot that comes with the goods. */
interface NewLot {
  lot_no?: string;
  expiry_date?: string;
}

/** One move tells where a list ends: nobody who books goods waits for more. */
export const newestMove = async (move_type: StockMove['move_type'], product_id?: number) =>
  newestOf((await listInventoryMoves({ move_type, product_id }, { limit: 1 })).results);

/** The latest bookings of a kind. Goods of several lots are written lot by lot, in one moment. */
export async function listBookings(move_type: StockMove['move_type'], product_id?: number) {
  const { results } = await listInventoryMoves({ move_type, product_id }, { limit: 200 });
  const bookings = new Map<string, StockMove>();
  for (const move of results) {
    const name = [move.occurred_at, move.variant_sku || move.product_sku].join();
    const others = Number(bookings.get(name)?.qty ?? 0);
    bookings.set(name, { ...(bookings.get(name) ?? move), qty: (others + Number(move.qty)).toFixed(4) });
  }
  return [...bookings.values()];
}

/** What came, with what it cost: the moves tell nothing else of a booking. */
const holdsGoods = (move: StockMove, { qty, unit_cost, lot_no, expiry_date, note }: BookedGoods) =>
  holds(move, { qty, unit_cost, lot_no, expiry_date, note });

type BookedGoods = NewLot & { qty: string; unit_cost?: string; note?: string };

const booked = (move_type: StockMove['move_type']) => ({
  ...newIn(
    ({ product_id }: StockItem & BookedGoods) => listBookings(move_type, product_id),
    (move, goods) => holdsGoods(move, goods),
  ),
  before: ({ product_id }: StockItem) => newestMove(move_type, product_id),
});

export const stockChanges = {
  stockIn: defineChange({
    send: (goods: StockItem & BookedGoods & { unit_cost: string }) =>
      post(`${INVENTORY}stock-in/`, withoutNoVariant(goods)),
    touches: touchesStock,
    again: booked('purchase_in'),
  }),
  transfer: defineChange({
    send: (
      goods: StockItem & { from_warehouse_id: number; to_warehouse_id: number; qty: string; note?: string },
    ) => post(`${INVENTORY}transfer/`, withoutNoVariant(goods)),
    touches: touchesStock,
    again: booked('transfer_out'),
  }),
  /** Sets the stock to what was counted. */
  adjust: defineChange({
    send: (count: StockItem & NewLot & { counted_qty: string; reason: string; lot_id?: number }) =>
      post(`${INVENTORY}adjust/`, withoutNoVariant(count)),
    touches: touchesStock,
    again: 'harmless',
  }),
  /** Null takes the reorder point away. */
  setReorderPoint: defineChange({
    send: (item: StockItem & { reorder_point: string | null }) =>
      put(`${INVENTORY}reorder/`, withoutNoVariant(item)),
    touches: touchesStock,
    again: 'harmless',
  }),
  trackLots: defineChange({
    send: (item: { product_id: number; variant_id: number; enabled: boolean }) =>
      put(`${INVENTORY}lot-tracking/`, item),
    touches: touchesStock,
    again: 'harmless',
  }),
};

export const warehouseChanges = {
  create: defineChange({
    send: (warehouse: { code: string; name_bn: string }) => post(`${INVENTORY}warehouses/`, warehouse),
    touches: touchesStock,
    again: newIn(listWarehouses, holds),
  }),
  update: defineChange({
    send: ({ id, ...change }: { id: number } & ({ is_default: true } | { active: boolean })) =>
      patch(`${INVENTORY}warehouses/${id}/`, change),
    touches: touchesStock,
    again: 'harmless',
  }),
};

const kitPath = ({ product_id, variant_id }: StockItem) =>
  `${INVENTORY}kits/${product_id}/${buildQuery({ variant_id: whenSet(variant_id) })}`;

export const isSameItem = (one: StockItem, other: StockItem) =>
  one.product_id === other.product_id && (one.variant_id || 0) === (other.variant_id || 0);

interface Component extends StockItem {
  qty: string;
}

export const componentsOf = ({ components }: Kit): Component[] =>
  components.map(({ product_id, variant_id, qty }) => ({
    product_id,
    variant_id: variant_id ?? 0,
    qty: String(Number(qty)),
  }));

interface PackedKit {
  kit: StockItem;
  /** Of a kit that was there already. */
  opened?: Component[] | undefined;
  components: Component[];
}

export const kitChanges = {
  save: defineChange({
    async send({ kit, opened, components }: PackedKit) {
      const stored = opened && (await listKits()).find((one) => isSameItem(one, kit));
      const merged = opened
        ? mergeEdit(
            { components: opened },
            { components },
            { components: stored ? componentsOf(stored) : opened },
          )
        : { components };
      return put(kitPath(kit), { components: merged.components.map(withoutNoVariant) });
    },
    touches: touchesStock,
    again: 'harmless',
  }),
  remove: defineChange({
    send: async (kit: StockItem): Promise<unknown> => (await del(kitPath(kit))) ?? null,
    touches: touchesStock,
    again: async (kit) => ((await listKits()).some((one) => isSameItem(one, kit)) ? undefined : null),
  }),
};

const setting = <Body extends object>(path: string) =>
  defineChange({
    send: (body: Body) => put(`${INVENTORY}${path}/`, body),
    touches: touchesStock,
    again: 'harmless',
  });

export const stockSettingChanges = {
  tracking: setting<{ mode: StockTrackingMode }>('settings'),
  costing: setting<{ method: CostingMethod }>('costing'),
  storePush: setting<{ enabled: boolean }>('woo-push'),
  alertLanguage: setting<{ language: 'en' | 'bn' }>('notification-language'),
  sendAllToStore: defineChange({
    send: () => post(`${INVENTORY}woo-push/send-all/`),
    touches: () => [],
    again: 'harmless',
  }),
};

/** What the goods of a sale would have cost. Changes nothing, but is asked for by a button. */
export const askForCogs = defineChange({ send: getCogs, touches: () => [], again: 'harmless' });

/** Large / Red · HNY-500-L */
export function formatVariantLabel(attrs: Attributes, sku: string): string {
  const values = Object.values(attrs).filter((value) => value != null && value !== '');
  return values.length > 0 ? `${values.join(' / ')} · ${sku}` : sku;
}
