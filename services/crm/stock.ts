import { type Store, table } from '../core/store';
import { orders } from './orders';
import { purchaseOrders } from './purchases';
import { COURIERED } from './statuses';
import { goodsOf, itemKey, type StockItem, stockItems } from './stockItems';
import { dayText } from './times';

/** Every movement of goods. What lies in a warehouse is the sum of them. */

export type MoveType =
  'purchase_in' | 'sale_out' | 'return_in' | 'adjust_plus' | 'adjust_minus' | 'transfer_in' | 'transfer_out';

export interface Move extends StockItem {
  id: number;
  warehouse_id: number;
  type: MoveType;
  /** Below 0 when goods leave. */
  qty: number;
  unit_cost: number | null;
  lot_id: number | null;
  ref_entity: string | null;
  ref_id: number | null;
  note: string | null;
  at: number;
}

export interface Lot extends StockItem {
  id: number;
  lot_no: string;
  expiry_date: string | null;
}

export const warehouses = table((company) => [
  { id: 1, code: 'MAIN', name_bn: 'মূল গুদাম', is_default: true, active: true },
  ...(company.tenantId === 1
    ? [
        { id: 2, code: 'UTT', name_bn: 'উত্তরা শোরুম', is_default: false, active: true },
        { id: 3, code: 'OLD', name_bn: 'পুরানো গুদাম', is_default: false, active: false },
      ]
    : []),
]);

export const stockSettings = table(() => ({
  mode: 'warn' as 'off' | 'warn' | 'enforce',
  method: 'avg' as 'avg' | 'fifo',
  push_enabled: false,
  language: 'bn' as 'en' | 'bn',
}));

/** Products whose stock is kept by lot, because it goes off. */
export const lotTracked = table(() => new Set(['1:1', '1:2', '1:3', '9:16', '9:17', '9:18']));

const DAY = 86_400_000;
const CAME_BACK = new Set(['returned', 'rto']);

interface Ledger {
  moves: Move[];
  lots: Lot[];
}

/** All moves, oldest first. */
export const ledger = table((company): Ledger => {
  const moves: Move[] = [];
  const lots: Lot[] = [];
  const add = (move: Partial<Move> & Omit<Move, 'id' | 'lot_id' | 'note'>) =>
    moves.push({ id: 0, lot_id: null, note: null, ...move });

  for (const order of company.get(purchaseOrders)) {
    const at = order.received_at;
    if (at === null) continue;
    for (const { product_id, variant_id, received, unit_cost } of order.lines) {
      const bought = { product_id, variant_id, qty: received, unit_cost, at, warehouse_id: 1 };
      add({ ...bought, type: 'purchase_in', ref_entity: 'purchase_order', ref_id: order.id });
    }
  }
  for (const order of company.get(orders).all) {
    if (!COURIERED.has(order.status_code)) continue;
    for (const { qty, ...item } of order.items.flatMap(goodsOf)) {
      const sold = { ...item, unit_cost: null, warehouse_id: 1, ref_entity: 'order', ref_id: order.id };
      add({ ...sold, type: 'sale_out', qty: -qty, at: order.placed_at + 3_600_000 });
      if (CAME_BACK.has(order.status_code)) {
        add({ ...sold, type: 'return_in', qty, at: order.status_updated_at });
      }
    }
  }
  if (company.tenantId === 1) {
    const day = Date.now() - 15 * DAY;
    const byHand = { unit_cost: null, ref_entity: null, ref_id: null, at: day };
    for (const item of stockItems(company).slice(0, 6)) {
      const { product_id, variant_id } = item;
      const moved = { ...byHand, product_id, variant_id, note: 'For the showroom' };
      add({ ...moved, type: 'transfer_out', qty: -4, warehouse_id: 1 });
      add({ ...moved, type: 'transfer_in', qty: 4, warehouse_id: 2 });
    }
    add({
      ...byHand,
      product_id: 5,
      variant_id: 0,
      type: 'adjust_minus',
      qty: -2,
      warehouse_id: 1,
      note: 'Broken',
    });
  }

  moves.sort((one, other) => one.at - other.at);
  moves.forEach((move, index) => {
    move.id = index + 1;
  });
  return { moves: assignLots(company, moves, lots), lots };
});

/** Goods that go off leave in the order in which they came; what comes back joins those that leave now. */
function assignLots(company: Store, moves: Move[], lots: Lot[]): Move[] {
  const shelves = new Map<string, { lot: Lot; left: number }[]>();
  for (const move of moves) {
    const key = itemKey(move);
    if (!company.get(lotTracked).has(key)) continue;
    const shelf = shelves.get(key) ?? [];
    shelves.set(key, shelf);
    if (move.type === 'purchase_in') {
      const id = lots.length + 1;
      const { product_id, variant_id } = move;
      const expires = dayText(move.at + 75 * DAY);
      const lot = { id, product_id, variant_id, lot_no: `L${1000 + id}`, expiry_date: expires };
      lots.push(lot);
      shelf.push({ lot, left: move.qty });
      move.lot_id = id;
      continue;
    }
    while (shelf.length > 1 && (shelf[0]?.left ?? 0) < Math.max(1, -move.qty)) shelf.shift();
    const [front] = shelf;
    if (!front) continue;
    if (move.type !== 'transfer_in') front.left += move.qty;
    move.lot_id = front.lot.id;
  }
  return moves;
}

/** What orders have been promised and have not received yet; all of it lies in the default warehouse. */
function reservedGoods(company: Store): Map<string, number> {
  const reserved = new Map<string, number>();
  for (const order of company.get(orders).all) {
    if (order.workflow_code !== 'approved' || !['confirmed', 'rti', 'rts'].includes(order.status_code))
      continue;
    for (const good of order.items.flatMap(goodsOf)) {
      reserved.set(itemKey(good), (reserved.get(itemKey(good)) ?? 0) + good.qty);
    }
  }
  return reserved;
}

/** By item; the last three are at or below theirs. */
const SAMPLE_POINTS = { '1:1': 200, '2:4': 150, '5:0': 60, '1:3': 600, '8:0': 250, '9:18': 150 };

export const reorderPoints = table(
  ({ tenantId }) => new Map<string, number>(tenantId === 1 ? Object.entries(SAMPLE_POINTS) : []),
);

export interface StockRow extends StockItem {
  warehouse_id: number;
  on_hand: number;
  reserved: number;
  avg_unit_cost: number;
  never_stocked: boolean;
}

/** Average price of everything that was bought. */
function averageCosts(moves: readonly Move[]): Map<string, number> {
  const bought = new Map<string, { qty: number; value: number }>();
  for (const move of moves) {
    if (move.type !== 'purchase_in') continue;
    const sum = bought.get(itemKey(move)) ?? { qty: 0, value: 0 };
    sum.qty += move.qty;
    sum.value += move.qty * (move.unit_cost ?? 0);
    bought.set(itemKey(move), sum);
  }
  return new Map([...bought].map(([key, { qty, value }]) => [key, value / qty]));
}

/** One row for each item in each warehouse where it has ever been; all others stand in the default one. */
export function stockRows(company: Store): StockRow[] {
  const { moves } = company.get(ledger);
  const sums = new Map<string, number>();
  for (const move of moves) {
    const key = `${itemKey(move)}@${move.warehouse_id}`;
    sums.set(key, (sums.get(key) ?? 0) + move.qty);
  }
  const costs = averageCosts(moves);
  const reserved = reservedGoods(company);
  return stockItems(company).flatMap(({ product_id, variant_id }) => {
    const key = itemKey({ product_id, variant_id });
    const places = company.get(warehouses).filter(({ id }) => sums.has(`${key}@${id}`));
    const stocked = places.length > 0;
    return (stocked ? places : company.get(warehouses).filter(({ is_default }) => is_default)).map(
      ({ id, is_default }) => ({
        product_id,
        variant_id,
        warehouse_id: id,
        on_hand: sums.get(`${key}@${id}`) ?? 0,
        reserved: is_default ? (reserved.get(key) ?? 0) : 0,
        avg_unit_cost: costs.get(key) ?? 0,
        never_stocked: !stocked,
      }),
    );
  });
}
