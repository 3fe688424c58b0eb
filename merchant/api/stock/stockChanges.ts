import { type CreatedRecords, newestOf, newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { mergeEdit } from '../../../common/office/calls/mergeEdit';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { del, patch, post, put } from '../request';
import {
  type CostingMethod,
  getCogs,
  INVENTORY,
  isSameItem,
  type Kit,
  listInventoryMoves,
  listKits,
  listLots,
  listStock,
  listWarehouses,
  omitEmptyVariant,
  type StockItem,
  type StockLot,
  type StockMove,
  type StockMoveFilters,
  type StockRow,
  type StockTrackingMode,
  stockQueryKeys,
} from './inventory';

/** Changes to stock, warehouses and kits. */

/** The lot of received goods. */
interface NewLot {
  lot_no?: string;
  expiry_date?: string;
}

/** Only loads a single move: enough to tell later which ones are new, and fast. */
export const newestMove = async (filters: StockMoveFilters) =>
  newestOf((await listInventoryMoves(filters, { limit: 1 })).results);

/** The latest bookings. One with several lots has a move for each lot, all with the same time: they are added up. */
export async function listBookings(filters: StockMoveFilters) {
  const { results } = await listInventoryMoves(filters, { limit: 200 });
  const bookings = new Map<string, StockMove>();
  for (const move of results) {
    const name = [move.occurred_at, move.variant_sku || move.product_sku].join();
    const others = Number(bookings.get(name)?.qty ?? 0);
    bookings.set(name, { ...(bookings.get(name) ?? move), qty: (others + Number(move.qty)).toFixed(4) });
  }
  return [...bookings.values()];
}

const COUNTS: readonly string[] = ['adjust_plus', 'adjust_minus'];
const TAKES_AWAY: readonly string[] = ['sale_out', 'adjust_minus', 'transfer_out'];
const ONLY_RESERVES: readonly string[] = ['sale_reserve', 'reserve_release'];

/**
 * Whether a count was saved, or made no difference. `onHand` is the stock now, and `moves` are those since the request,
 * the newest first. A colleague may have counted another quantity with the same reason.
 */
export function isCounted(
  { counted_qty, reason }: { counted_qty: string; reason: string },
  onHand: string,
  moves: readonly StockMove[],
): boolean {
  let level = Number(onHand);
  for (const { move_type, qty, note } of moves) {
    const isCount = COUNTS.includes(move_type) && containsValues(note, reason);
    if (isCount && level === Number(counted_qty)) return true;
    if (ONLY_RESERVES.includes(move_type)) continue;
    level = Number((level + (TAKES_AWAY.includes(move_type) ? 1 : -1) * Number(qty)).toFixed(4));
  }
  return level === Number(counted_qty);
}

/** Where everything is counted, except for known lots. */
export const findMainWarehouse = async () => (await listWarehouses()).find(({ is_default }) => is_default);

interface Count extends StockItem, NewLot {
  counted_qty: string;
  reason: string;
  lot_id?: number;
}

/** The current stock of what was counted. */
async function findCountedStock({
  lot_id,
  lot_no,
  ...item
}: Count): Promise<StockRow | StockLot | undefined> {
  if (lot_id !== undefined) return (await listLots(item)).find((lot) => lot.lot_id === lot_id);
  const main = await findMainWarehouse();
  const isInMain = ({ warehouse_id }: StockRow | StockLot) => warehouse_id === main?.id;
  if (lot_no) return (await listLots(item)).find((lot) => isInMain(lot) && lot.lot_no === lot_no);
  return (await listStock()).find((row) => isInMain(row) && isSameItem(row, item));
}

type StockReceipt = StockItem & NewLot & { qty: string; unit_cost?: string; note?: string };

export type NewStockReceipt = StockReceipt & { unit_cost: string };

/** How to retry a booking: if it was processed, there is a move for it. */
const findBooking = <Booked extends StockReceipt>(movesOf: (goods: Booked) => StockMoveFilters) => ({
  before: (goods: Booked) => newestMove(movesOf(goods)),
  async find(goods: Booked, newest: number, { count }: CreatedRecords) {
    const { variant_id, qty, unit_cost, lot_no, expiry_date, note } = goods;
    const sent = { variant_id, qty, unit_cost, lot_no, expiry_date, note };
    const moves = await listBookings(movesOf(goods));
    return moves.filter((move) => move.id > newest && containsValues(move, sent))[count];
  },
});

interface Transfer extends StockItem {
  from_warehouse_id: number;
  to_warehouse_id: number;
  qty: string;
  note?: string;
}

export const stockChanges = {
  stockIn: defineChange({
    send: (goods: NewStockReceipt) => post(`${INVENTORY}stock-in/`, omitEmptyVariant(goods)),
    invalidates: stockQueryKeys,
    retry: findBooking(({ product_id }) => ({ move_type: 'purchase_in', product_id })),
  }),
  transfer: defineChange({
    send: (goods: Transfer) => post(`${INVENTORY}transfer/`, omitEmptyVariant(goods)),
    invalidates: stockQueryKeys,
    retry: findBooking(({ product_id, from_warehouse_id }) => ({
      move_type: 'transfer_out',
      product_id,
      warehouse_id: from_warehouse_id,
    })),
  }),
  /** Sets the stock to the counted quantity. */
  adjust: defineChange({
    send: (count: Count) => post(`${INVENTORY}adjust/`, omitEmptyVariant(count)),
    invalidates: stockQueryKeys,
    retry: {
      before: ({ product_id }) => newestMove({ product_id }),
      // Saving a count twice would undo what was taken from the shelf in between.
      async find(count, newest) {
        const { product_id, variant_id } = count;
        const stock = await findCountedStock(count);
        if (!stock) return undefined;
        const place = {
          variant_id: variant_id ?? 0,
          warehouse_code: stock.warehouse_code,
          lot_no: 'lot_no' in stock ? stock.lot_no : undefined,
        };
        const { results } = await listInventoryMoves({ product_id }, { limit: 200 });
        const moves = results.filter((move) => move.id > newest && containsValues(move, place));
        return isCounted(count, stock.on_hand, moves) || undefined;
      },
      // After a correction the count is sent again.
      isEdit: true,
    },
  }),
  /** Null removes the reorder point. */
  setReorderPoint: defineChange({
    send: (item: StockItem & { reorder_point: string | null }) =>
      put(`${INVENTORY}reorder/`, omitEmptyVariant(item)),
    invalidates: stockQueryKeys,
    retry: 'idempotent',
  }),
  trackLots: defineChange({
    send: (item: { product_id: number; variant_id: number; enabled: boolean }) =>
      put(`${INVENTORY}lot-tracking/`, item),
    invalidates: stockQueryKeys,
    retry: 'idempotent',
  }),
};

export const warehouseChanges = {
  create: defineChange({
    send: (warehouse: { code: string; name_bn: string }) => post(`${INVENTORY}warehouses/`, warehouse),
    invalidates: stockQueryKeys,
    retry: newIn(listWarehouses, containsValues),
  }),
  update: defineChange({
    send: ({
      id,
      ...change
    }: { id: number } & ({ is_default: true } | { active: boolean })): Promise<unknown> =>
      patch(`${INVENTORY}warehouses/${id}/`, change),
    invalidates: stockQueryKeys,
    retry: async (changed) =>
      (await listWarehouses()).find((warehouse) => containsValues(warehouse, changed)),
  }),
};

const kitPath = ({ product_id, variant_id }: StockItem) =>
  `${INVENTORY}kits/${product_id}/${buildQuery({ variant_id: whenSet(variant_id) })}`;

interface Component extends StockItem {
  qty: string;
}

export const componentsOf = ({ components }: Kit): Component[] =>
  components.map(({ product_id, variant_id, qty }) => ({
    product_id,
    variant_id: variant_id ?? 0,
    qty: String(Number(qty)),
  }));

interface KitPacking {
  kit: StockItem;
  /** The previous components of an existing kit. */
  opened?: Component[] | undefined;
  components: Component[];
}

export const kitChanges = {
  save: defineChange({
    async send({ kit, opened, components }: KitPacking) {
      const stored = opened && (await listKits()).find((one) => isSameItem(one, kit));
      const merged = opened
        ? mergeEdit(
            { components: opened },
            { components },
            { components: stored ? componentsOf(stored) : opened },
          )
        : { components };
      return put(kitPath(kit), { components: merged.components.map(omitEmptyVariant) });
    },
    invalidates: stockQueryKeys,
    retry: 'idempotent',
  }),
  remove: defineChange({
    send: async (kit: StockItem): Promise<unknown> => (await del(kitPath(kit))) ?? null,
    invalidates: stockQueryKeys,
    retry: async (kit) => ((await listKits()).some((one) => isSameItem(one, kit)) ? undefined : null),
  }),
};

const setting = <Body extends object>(path: string) =>
  defineChange({
    send: (body: Body) => put(`${INVENTORY}${path}/`, body),
    invalidates: stockQueryKeys,
    retry: 'idempotent',
  });

export const stockSettingChanges = {
  tracking: setting<{ mode: StockTrackingMode }>('settings'),
  costing: setting<{ method: CostingMethod }>('costing'),
  storePush: setting<{ enabled: boolean }>('woo-push'),
  alertLanguage: setting<{ language: 'en' | 'bn' }>('notification-language'),
  sendAllToStore: defineChange({
    send: () => post(`${INVENTORY}woo-push/send-all/`),
    invalidates: () => [],
    retry: 'idempotent',
  }),
};

/** Calculates the cost of goods for a sale. Read-only, but triggered by a button. */
export const calculateCogs = defineChange({ send: getCogs, invalidates: () => [], retry: 'idempotent' });
