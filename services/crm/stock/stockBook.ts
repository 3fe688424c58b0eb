import { roundToFourDecimals } from '../amounts';
import { itemKey, type StockItem } from './stockItems';

/** The stock ledger: all stock movements. Quantities and costs are derived from them, and not stored elsewhere. */

export type MoveType =
  | 'purchase_in'
  | 'sale_out'
  | 'sale_reserve'
  | 'reserve_release'
  | 'return_in'
  | 'adjust_plus'
  | 'adjust_minus'
  | 'transfer_in'
  | 'transfer_out';

export interface Move extends StockItem {
  id: number;
  warehouse_id: number;
  type: MoveType;
  /** Negative for outgoing stock; 0 if only the reservation changes. */
  qty: number;
  /** Quantity reserved for orders; negative when a reservation ends. */
  reserved: number;
  unit_cost: number | null;
  lot_id: number | null;
  ref_entity: string | null;
  ref_id: number | null;
  note: string | null;
  at: number;
}

/** A lot in one warehouse. Moved to another warehouse, it becomes a new lot with the same number. */
export interface Lot extends StockItem {
  id: number;
  warehouse_id: number;
  lot_no: string;
  expiry_date: string | null;
}

/** The reason for a movement. */
export interface Cause {
  type: MoveType;
  ref_entity?: string | null;
  ref_id?: number | null;
  note?: string | null;
  at?: number;
}

interface Place extends StockItem {
  warehouse_id: number;
}

/** Stock of one item in one warehouse. */
export interface Shelf extends Place {
  on_hand: number;
  reserved: number;
  /** Whether there has ever been any stock. Orders can also reserve items that were never stocked. */
  stocked: boolean;
  /** Quantities by lot, for lot-tracked items. */
  lots: Map<number, number>;
  /** Total of what was received at a known cost. */
  bought: { qty: number; value: number };
  /** Remaining quantity of each delivery, oldest first. Only used for FIFO costing. */
  layers: { qty: number; unit_cost: number }[];
}

export type Costing = 'avg' | 'fifo';

const OPENING_LOT = 'OPENING';

export class StockBook {
  readonly moves: Move[] = [];
  readonly lots: Lot[] = [];
  readonly tracked: Set<string>;
  costing: Costing = 'avg';
  readonly #shelves = new Map<string, Shelf>();

  constructor(tracked: Iterable<string> = []) {
    this.tracked = new Set(tracked);
  }

  get shelves(): Iterable<Shelf> {
    return this.#shelves.values();
  }

  shelf({ product_id, variant_id }: StockItem, warehouse_id: number): Shelf {
    const key = `${product_id}:${variant_id}@${warehouse_id}`;
    const known = this.#shelves.get(key);
    if (known) return known;
    const shelf: Shelf = {
      product_id,
      variant_id,
      warehouse_id,
      on_hand: 0,
      reserved: 0,
      stocked: false,
      lots: new Map(),
      bought: { qty: 0, value: 0 },
      layers: [],
    };
    this.#shelves.set(key, shelf);
    return shelf;
  }

  isTracked = (item: StockItem) => this.tracked.has(itemKey(item));

  unitCost({ bought, layers }: Shelf): number {
    const left = layers.reduce((sum, { qty }) => sum + qty, 0);
    if (this.costing === 'fifo' && left > 0) {
      return layers.reduce((sum, { qty, unit_cost }) => sum + qty * unit_cost, 0) / left;
    }
    return bought.qty > 0 ? bought.value / bought.qty : 0;
  }

  /** Changes the costing method. For FIFO, the existing stock becomes a single layer at the current average cost. */
  setCosting(costing: Costing): void {
    if (costing === this.costing) return;
    if (costing === 'fifo') {
      for (const shelf of this.shelves) {
        shelf.layers = shelf.on_hand > 0 ? [{ qty: shelf.on_hand, unit_cost: this.unitCost(shelf) }] : [];
      }
    }
    this.costing = costing;
  }

  lotOf(place: Place, lot_no: string, expiry_date: string | null = null): Lot {
    const { product_id, variant_id, warehouse_id } = place;
    const known = this.lots.find(
      (lot) => itemKey(lot) === itemKey(place) && lot.warehouse_id === warehouse_id && lot.lot_no === lot_no,
    );
    if (known) {
      known.expiry_date ??= expiry_date;
      return known;
    }
    const lot = { id: this.lots.length + 1, product_id, variant_id, warehouse_id, lot_no, expiry_date };
    this.lots.push(lot);
    return lot;
  }

  /** Adds stock, by default at the current unit cost of the shelf. */
  add(
    shelf: Shelf,
    qty: number,
    cause: Cause,
    given: { unit_cost?: number; lot_id?: number | null } = {},
  ): Move {
    const unit_cost = given.unit_cost ?? this.unitCost(shelf);
    const lot_id = this.isTracked(shelf) ? (given.lot_id ?? this.lotOf(shelf, OPENING_LOT).id) : null;
    // If the stock was negative, the new items first make up for that.
    const stays = Math.min(qty, roundToFourDecimals(shelf.on_hand + qty));
    if (this.costing === 'fifo' && stays > 0) shelf.layers.push({ qty: stays, unit_cost });
    const isBought = cause.type === 'purchase_in' || cause.type === 'transfer_in';
    if (isBought && unit_cost > 0) {
      shelf.bought.qty += qty;
      shelf.bought.value += qty * unit_cost;
    }
    return this.#write(shelf, qty, 0, cause, unit_cost, lot_id);
  }

  /**
   * Removes stock, for lot-tracked items from the lots that expire first unless a lot is given. Shipping is never
   * blocked, so the last lot may become negative until the next count.
   */
  take(
    shelf: Shelf,
    qty: number,
    cause: Cause,
    { lot_id = null as number | null, reserved = 0 } = {},
  ): Move[] {
    const parts = this.isTracked(shelf) ? this.#partsOf(shelf, qty, lot_id) : [{ lot_id: null, qty }];
    return parts.map((part, index) => {
      const unit_cost = this.#consume(shelf, part.qty);
      return this.#write(shelf, -part.qty, index === 0 ? -reserved : 0, cause, unit_cost, part.lot_id);
    });
  }

  /** Reserves stock for an order, or releases it if `qty` is negative. */
  reserve(shelf: Shelf, qty: number, cause: Cause): Move {
    return this.#write(shelf, 0, qty, cause, null, null);
  }

  /** Turns lot tracking on or off. Existing stock becomes a single lot, which counts can split into the real ones. */
  trackLots(item: StockItem, enabled: boolean): void {
    if (enabled === this.isTracked(item)) return;
    const shelves = [...this.shelves].filter((shelf) => itemKey(shelf) === itemKey(item));
    if (enabled) this.tracked.add(itemKey(item));
    else this.tracked.delete(itemKey(item));
    for (const shelf of shelves) {
      shelf.lots.clear();
      if (enabled && shelf.on_hand !== 0) shelf.lots.set(this.lotOf(shelf, OPENING_LOT).id, shelf.on_hand);
    }
  }

  lotsByExpiry({ lots }: Shelf): { lot: Lot; on_hand: number }[] {
    return [...lots]
      .flatMap(([id, on_hand]) => {
        const lot = this.lots[id - 1];
        return lot ? [{ lot, on_hand }] : [];
      })
      .sort((one, other) => (one.lot.expiry_date ?? '9').localeCompare(other.lot.expiry_date ?? '9'));
  }

  #partsOf(shelf: Shelf, qty: number, lot_id: number | null): { lot_id: number; qty: number }[] {
    if (lot_id !== null) return [{ lot_id, qty }];
    const parts: { lot_id: number; qty: number }[] = [];
    let left = qty;
    const filled = this.lotsByExpiry(shelf);
    for (const { lot, on_hand } of filled) {
      const part = Math.min(left, on_hand);
      if (part <= 0) continue;
      parts.push({ lot_id: lot.id, qty: part });
      left = roundToFourDecimals(left - part);
    }
    if (left <= 0) return parts;
    const last = parts.at(-1);
    if (last) last.qty = roundToFourDecimals(last.qty + left);
    else parts.push({ lot_id: filled.at(-1)?.lot.id ?? this.lotOf(shelf, OPENING_LOT).id, qty: left });
    return parts;
  }

  /** Unit cost of outgoing stock. */
  #consume(shelf: Shelf, qty: number): number {
    if (this.costing === 'avg') return this.unitCost(shelf);
    const usual = this.unitCost(shelf);
    let left = qty;
    let value = 0;
    for (const layer of shelf.layers) {
      const part = Math.min(left, layer.qty);
      layer.qty = roundToFourDecimals(layer.qty - part);
      value += part * layer.unit_cost;
      left = roundToFourDecimals(left - part);
      if (left <= 0) break;
    }
    shelf.layers = shelf.layers.filter((layer) => layer.qty > 0);
    return (value + left * usual) / qty;
  }

  #write(
    shelf: Shelf,
    qty: number,
    reserved: number,
    { type, ref_entity = null, ref_id = null, note = null, at = Date.now() }: Cause,
    unit_cost: number | null,
    lot_id: number | null,
  ): Move {
    shelf.stocked ||= qty !== 0;
    shelf.on_hand = roundToFourDecimals(shelf.on_hand + qty);
    shelf.reserved = roundToFourDecimals(shelf.reserved + reserved);
    if (lot_id !== null) shelf.lots.set(lot_id, roundToFourDecimals((shelf.lots.get(lot_id) ?? 0) + qty));
    const move: Move = {
      id: this.moves.length + 1,
      product_id: shelf.product_id,
      variant_id: shelf.variant_id,
      warehouse_id: shelf.warehouse_id,
      type,
      qty,
      reserved,
      unit_cost,
      lot_id,
      ref_entity,
      ref_id,
      note,
      at,
    };
    this.moves.push(move);
    return move;
  }
}
