import { always, buildQuery, flag, whenNotNull, whenSet } from '../../common/office/calls/query';
import { del, get, patch, post, put } from './request';
import type { parseCountRows, parseOpeningStockRows, parseTransferRows } from './stockRows';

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

interface ItemNames {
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

const INVENTORY = '/api/v1/inventory/';

export const getStock = ({
  include_empty = false,
  warehouse_id = null,
}: {
  include_empty?: boolean;
  warehouse_id?: number | null;
} = {}) =>
  get<StockRow[]>(
    `${INVENTORY}stock/${buildQuery({
      include_empty: flag(include_empty),
      warehouse_id: whenNotNull(warehouse_id),
    })}`,
  );
export const listLowStock = () => get<LowStockItem[]>(`${INVENTORY}low-stock/`);

export const listInventoryMoves = (filters: StockMoveFilters = {}, { limit = 50, offset = 0 } = {}) =>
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

export const STOCK_HISTORY_PAGE_SIZE = 50;
/** Movements of one request while exporting, and of one export at most. */
export const STOCK_HISTORY_EXPORT_BATCH = 200;
export const STOCK_HISTORY_EXPORT_MAX = 5000;

interface LotFilters {
  product_id?: number;
  /** 0 asks for the lots of an item without variants. */
  variant_id?: number;
  warehouse_id?: number;
  include_empty?: boolean;
}

export const listInventoryLots = (filters: LotFilters = {}) =>
  get<StockLot[]>(
    `${INVENTORY}lots/${buildQuery({
      product_id: whenSet(filters.product_id),
      variant_id: whenNotNull(filters.variant_id),
      warehouse_id: whenSet(filters.warehouse_id),
      include_empty: flag(filters.include_empty),
    })}`,
  );
export const listExpiringLots = (days: number) => get<StockLot[]>(`${INVENTORY}expiring/?days=${days}`);
export const setLotTracking = (item: { product_id: number; variant_id: number; enabled: boolean }) =>
  put(`${INVENTORY}lot-tracking/`, item);

/** A lot that comes with the goods. */
interface NewLot {
  lot_no?: string;
  expiry_date?: string;
}

export const stockIn = (goods: StockItem & NewLot & { qty: string; unit_cost: string; note?: string }) =>
  post(`${INVENTORY}stock-in/`, withoutNoVariant(goods));
export const adjustStock = (
  count: StockItem & NewLot & { counted_qty: string; reason: string; lot_id?: number },
) => post(`${INVENTORY}adjust/`, withoutNoVariant(count));
export const transferStock = (
  transfer: StockItem & { from_warehouse_id: number; to_warehouse_id: number; qty: string; note?: string },
) => post(`${INVENTORY}transfer/`, withoutNoVariant(transfer));
/** Null takes the reorder point away. */
export const setReorderPoint = (item: StockItem & { reorder_point: string | null }) =>
  put(`${INVENTORY}reorder/`, withoutNoVariant(item));

/** What the goods of a sale would have cost. */
export const getCogs = (productId: number, qty: string, variantId = 0) =>
  get<{ cogs: string; avg_unit_cost: string }>(
    `${INVENTORY}cogs/${buildQuery({
      product_id: always(productId),
      qty: always(qty),
      variant_id: whenSet(variantId),
    })}`,
  );

/** Lists of lines are saved whole or not at all; with `dry_run` nothing is saved. */
interface BulkAnswer {
  written: boolean;
  rows: number;
}
/** What is wrong with single lines, in the `details.errors` of a refused list. */
export interface BulkRowError {
  row: number;
  sku?: string | null;
  message: string;
}
export interface BulkCountResult extends BulkAnswer {
  changes: {
    row: number;
    sku: string;
    before: string;
    counted: string;
    difference: string;
    changed: boolean;
  }[];
}
export interface BulkTransferResult extends BulkAnswer {
  moved: { row: number; sku: string; qty: string; unit_cost: string }[];
}

export const importStock = (list: { rows: ReturnType<typeof parseOpeningStockRows>; dry_run: boolean }) =>
  post<BulkAnswer>(`${INVENTORY}stock-import/`, list);
export const bulkCountStock = (list: {
  rows: ReturnType<typeof parseCountRows>;
  reason: string;
  dry_run: boolean;
}) => post<BulkCountResult>(`${INVENTORY}bulk-count/`, list);
export const bulkTransferStock = (list: {
  from_warehouse_id: number;
  to_warehouse_id: number;
  note?: string;
  rows: ReturnType<typeof parseTransferRows>;
  dry_run: boolean;
}) => post<BulkTransferResult>(`${INVENTORY}bulk-transfer/`, list);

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

export function searchInventoryProducts(text: string) {
  const q = text.trim();
  return get<PickerProduct[]>(`${INVENTORY}products/${q && `?q=${encodeURIComponent(q)}`}`);
}
export const lookupInventoryCode = (code: string) =>
  get<StockLookupResult>(`${INVENTORY}lookup/?code=${encodeURIComponent(code.trim())}`);

export const listWarehouses = () => get<Warehouse[]>(`${INVENTORY}warehouses/`);
export const createWarehouse = (warehouse: { code: string; name_bn: string }) =>
  post(`${INVENTORY}warehouses/`, warehouse);
export const updateWarehouse = (id: number, change: { is_default: true } | { active: boolean }) =>
  patch(`${INVENTORY}warehouses/${id}/`, change);

export interface Kit extends StockItem {
  sku: string;
  name_bn: string;
  name_en: string;
  /** How many the stock of its components makes. */
  available: string;
  components: (StockItem & { sku: string; qty: string })[];
}

const kitPath = ({ product_id, variant_id }: StockItem) =>
  `${INVENTORY}kits/${product_id}/${buildQuery({ variant_id: whenSet(variant_id) })}`;

export const listKits = () => get<Kit[]>(`${INVENTORY}kits/`);
export const saveKit = (kit: StockItem, components: (StockItem & { qty: string })[]) =>
  put(kitPath(kit), { components: components.map(withoutNoVariant) });
export const deleteKit = (kit: StockItem) => del(kitPath(kit));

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

export const getStockValuation = () => get<StockValuation>(`${INVENTORY}valuation/`);
export const getInventorySettings = () => get<{ mode?: StockTrackingMode }>(`${INVENTORY}settings/`);
export const setInventoryMode = (mode: StockTrackingMode) => put(`${INVENTORY}settings/`, { mode });
export const getCostingMethod = () => get<{ method: CostingMethod }>(`${INVENTORY}costing/`);
export const setCostingMethod = (method: CostingMethod) => put(`${INVENTORY}costing/`, { method });

/** Whether the connected web stores are told the stock. */
export const getWooStockPush = () =>
  get<{ enabled: boolean; stores: number; tracking_mode: StockTrackingMode }>(`${INVENTORY}woo-push/`);
export const setWooStockPush = (enabled: boolean) => put(`${INVENTORY}woo-push/`, { enabled });
export const pushAllStockToWoo = () => post(`${INVENTORY}woo-push/send-all/`);
export const getStockNotificationLanguage = () =>
  get<{ language: 'en' | 'bn' }>(`${INVENTORY}notification-language/`);
export const setStockNotificationLanguage = (language: 'en' | 'bn') =>
  put(`${INVENTORY}notification-language/`, { language });

/** Purchasing lies under the same root, since goods that arrive change the stock. */
export const inventoryKeys = {
  all: ['inventory'],
  stock: (warehouse?: number | null) => ['inventory', 'stock', warehouse || 'all', 'with-empty'],
  lowStock: () => ['inventory', 'low-stock'],
  moves: (filters: StockMoveFilters, offset: number) => ['inventory', 'moves', filters, offset],
  lots: (product?: number, warehouse?: number) => ['inventory', 'lots', product || 'all', warehouse || 'all'],
  expiring: (days: number) => ['inventory', 'expiring', days],
  warehouses: () => ['inventory', 'warehouses'],
  valuation: () => ['inventory', 'valuation'],
  costing: () => ['inventory', 'costing'],
  cogs: (item: string, qty: string) => ['inventory', 'cogs', item, qty],
  kits: () => ['inventory', 'kits'],
  settings: () => ['inventory', 'settings'],
  wooPush: () => ['inventory', 'woo-push'],
  notificationLanguage: () => ['inventory', 'notification-language'],
  suppliers: () => ['inventory', 'suppliers'],
  orders: (status: string, offset: number) => ['inventory', 'po', status || 'all', offset],
  order: (id: number) => ['inventory', 'po-detail', id],
  billing: () => ['inventory', 'billing'],
  bills: (filters: object, offset: number) => ['inventory', 'billing', 'bills', filters, offset],
  payments: (supplier: number | null, offset: number) => [
    'inventory',
    'billing',
    'payments',
    supplier,
    offset,
  ],
  payables: () => ['inventory', 'billing', 'payables'],
};

/** Large / Red · HNY-500-L */
export function formatVariantLabel(attrs: Attributes, sku: string): string {
  const values = Object.values(attrs).filter((value) => value != null && value !== '');
  return values.length > 0 ? `${values.join(' / ')} · ${sku}` : sku;
}

/** Whether this browser can read barcodes through its camera. */
export const isBarcodeScanSupported = () =>
  'BarcodeDetector' in globalThis && Boolean(navigator.mediaDevices?.getUserMedia);
