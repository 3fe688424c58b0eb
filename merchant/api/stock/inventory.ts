import { queryOptions } from '@tanstack/react-query';
import { always, buildQuery, flag, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { get } from '../request';

/** Stock by warehouse, with lots, kits and moves. Quantities and amounts are decimal strings. */

/** A product or one of its variants; `variant_id` 0 means no variant. */
export interface StockItem {
  product_id: number;
  variant_id?: number | null;
}

export const isSameItem = (one: StockItem, other: StockItem) =>
  one.product_id === other.product_id && (one.variant_id || 0) === (other.variant_id || 0);

/** Requests that change something only accept `variant_id` if there is a variant. */
export const omitEmptyVariant = <Item extends StockItem>({ variant_id, ...rest }: Item) => ({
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
  /** The code belongs to a product with variants, and one of them has to be chosen. */
  needs_variant: boolean;
  variants?: { sku: string; attrs: Attributes }[];
}

export interface Kit extends StockItem {
  sku: string;
  name_bn: string;
  name_en: string;
  /** The number of kits that can be made from the components in stock. */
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
  /** Items in stock without a known cost. They are valued at 0. */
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

/** Every item, including those out of stock. */
export const listStock = () => get<StockRow[]>(`${INVENTORY}stock/?include_empty=1`);

export const listLots = (filters: StockItem & { warehouse_id?: number }) =>
  get<StockLot[]>(
    `${INVENTORY}lots/${buildQuery({
      product_id: whenSet(filters.product_id),
      variant_id: whenNotNull(filters.variant_id ?? 0),
      warehouse_id: whenSet(filters.warehouse_id),
      // Counting can add stock to an empty lot again.
      include_empty: flag(true),
    })}`,
  );

function searchProducts(text: string) {
  const q = text.trim();
  return get<PickerProduct[]>(`${INVENTORY}products/${q && `?q=${encodeURIComponent(q)}`}`);
}

export const getCogs = ({ product_id, variant_id, qty }: StockItem & { qty: string }) =>
  get<{ cogs: string; avg_unit_cost: string }>(
    `${INVENTORY}cogs/${buildQuery({
      product_id: always(product_id),
      qty: always(qty),
      variant_id: whenSet(variant_id),
    })}`,
  );

export const findByCode = (code: string) =>
  get<StockLookupResult>(`${INVENTORY}lookup/?code=${encodeURIComponent(code)}`);

export const listWarehouses = () => get<Warehouse[]>(`${INVENTORY}warehouses/`);
export const listKits = () => get<Kit[]>(`${INVENTORY}kits/`);

/** The first part of the key of every query that depends on stock, including purchasing. */
export const STOCK_KEY = 'inventory';
export const stockQueryKeys = () => [[STOCK_KEY]];

export const stockQueries = {
  levels: () =>
    queryOptions({ queryKey: [STOCK_KEY, 'stock', 'all', 'with-empty'], queryFn: () => listStock() }),
  low: () =>
    queryOptions({
      queryKey: [STOCK_KEY, 'low-stock'],
      queryFn: () => get<LowStockItem[]>(`${INVENTORY}low-stock/`),
    }),
  moves: (filters: StockMoveFilters, offset: number) =>
    queryOptions({
      queryKey: [STOCK_KEY, 'moves', filters, offset],
      queryFn: () => listInventoryMoves(filters, { offset }),
    }),
  lots: () =>
    queryOptions({
      queryKey: [STOCK_KEY, 'lots', 'all', 'all'],
      queryFn: () => get<StockLot[]>(`${INVENTORY}lots/`),
    }),
  lotsOf: (row: StockItem & { warehouse_id: number }) =>
    queryOptions({
      queryKey: [STOCK_KEY, 'lots', 'adjust', row.product_id, row.variant_id ?? 0, row.warehouse_id],
      queryFn: () => listLots(row),
    }),
  expiring: (days: number) =>
    queryOptions({
      queryKey: [STOCK_KEY, 'expiring', days],
      queryFn: () => get<StockLot[]>(`${INVENTORY}expiring/?days=${days}`),
    }),
  products: (text: string) =>
    queryOptions({ queryKey: [STOCK_KEY, 'picker', text], queryFn: () => searchProducts(text) }),
  /** A barcode or an SKU, of a product or a variant. */
  byCode: (code: string) =>
    queryOptions({
      queryKey: [STOCK_KEY, 'lookup', code],
      queryFn: () => findByCode(code),
    }),
  warehouses: () => queryOptions({ queryKey: [STOCK_KEY, 'warehouses'], queryFn: listWarehouses }),
  kits: () => queryOptions({ queryKey: [STOCK_KEY, 'kits'], queryFn: listKits }),
  valuation: () =>
    queryOptions({
      queryKey: [STOCK_KEY, 'valuation'],
      queryFn: () => get<StockValuation>(`${INVENTORY}valuation/`),
    }),
  tracking: () =>
    queryOptions({
      queryKey: [STOCK_KEY, 'settings'],
      queryFn: () => get<{ mode?: StockTrackingMode }>(`${INVENTORY}settings/`),
    }),
  costing: () =>
    queryOptions({
      queryKey: [STOCK_KEY, 'costing'],
      queryFn: () => get<{ method: CostingMethod }>(`${INVENTORY}costing/`),
    }),
  /** Whether the stock is sent to the connected web stores. */
  storePush: () =>
    queryOptions({
      queryKey: [STOCK_KEY, 'woo-push'],
      queryFn: () =>
        get<{ enabled: boolean; stores: number; tracking_mode: StockTrackingMode }>(`${INVENTORY}woo-push/`),
    }),
  alertLanguage: () =>
    queryOptions({
      queryKey: [STOCK_KEY, 'notification-language'],
      queryFn: () => get<{ language: 'en' | 'bn' }>(`${INVENTORY}notification-language/`),
    }),
};

/** Large / Red · HNY-500-L */
export function formatVariantLabel(attrs: Attributes, sku: string): string {
  const values = Object.values(attrs).filter((value) => value != null && value !== '');
  return values.length > 0 ? `${values.join(' / ')} · ${sku}` : sku;
}
