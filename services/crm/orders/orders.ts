import { notFound } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { phoneKey } from '../phones';
import type { Area } from '../sales/contacts';
import type { Workflow } from './columns';
import { seedOrders } from './sampleOrders';

export interface Line {
  id: number;
  product_id: number;
  variant_id: number | null;
  qty: number;
  /** Quantity that was returned and inspected. */
  returned_qty: number;
  unit_price: number;
  /** Unit cost at the time of the order; 0 if unknown. */
  unit_cost: number;
  cross_sell_qty: number;
  /** Member of staff who added the line to the existing order. */
  added_by: number | null;
  is_price_override: boolean;
  /** The price was changed so much that it has to be reviewed. */
  is_fraud_review: boolean;
}

/** Receiver of the parcel. Never mutated, because orders to the same address share the object. */
export interface Receiver {
  name: string;
  phone: string;
  address: string;
  place: Area;
}

export interface OrderEvent {
  from_code: string | null;
  to_code: string;
  occurred_at: number;
  reason: string;
  via: string;
  actor_user_id: number | null;
}

export interface EmployeeNote {
  id: number;
  note: string;
  created_at: number;
  created_by_user_id: number;
}

/** A stored order: times in milliseconds, amounts as numbers, and no derived values. */
export interface Order {
  id: number;
  contact_id: number;
  idempotency_key: string;
  source: string;
  status_code: string;
  workflow_code: Workflow;
  workflow_column_key: string;
  incomplete_subbucket: string | null;
  began_incomplete: boolean;
  shift_again_source_status: string;
  redelivery_of_order_id: number | null;
  recycled: boolean;
  placed_at: number;
  status_updated_at: number;
  created_by: number | null;
  assigned_user: number | null;
  approved_by: number | null;
  status_by: number | null;
  receiver: Receiver;
  order_note: string | null;
  items: Line[];
  discount: number;
  delivery_charge: number;
  advance_paid: number;
  tags: readonly string[];
  notes: readonly EmployeeNote[];
  /** Created on first access. Read it through `historyOf`. */
  events?: OrderEvent[];
}

/** The form for new orders calls this source `UPSELL`, the filters call it `UPSELLING`. */
export const isUpsell = ({ source }: Pick<Order, 'source'>): boolean =>
  source === 'UPSELLING' || source === 'UPSELL';

export const subtotal = ({ items }: Pick<Order, 'items'>): number =>
  items.reduce((sum, { qty, unit_price }) => sum + qty * unit_price, 0);

export const grandTotal = (order: Order): number =>
  Math.max(0, subtotal(order) - order.discount + order.delivery_charge);

/** The orders of one company, oldest first. */
export class OrderBook {
  readonly all: Order[];
  readonly #byId = new Map<number, Order>();
  readonly #byPhone = new Map<string, Order[]>();
  #lastId: number;
  #lastLineId: number;

  constructor(orders: Order[]) {
    this.all = orders;
    for (const order of orders) this.#index(order);
    this.#lastId = orders.at(-1)?.id ?? 0;
    this.#lastLineId = orders.at(-1)?.items.at(-1)?.id ?? 0;
  }

  find(id: number): Order | undefined {
    return this.#byId.get(id);
  }

  get(id: number): Order {
    const order = this.#byId.get(id);
    if (!order) throw notFound('Order');
    return order;
  }

  /** Orders for a phone number in any format, oldest first. */
  byPhone(phone: string): readonly Order[] {
    return this.#byPhone.get(phoneKey(phone)) ?? [];
  }

  add(fields: Omit<Order, 'id'>): Order {
    const order = { id: ++this.#lastId, ...fields };
    this.all.push(order);
    this.#index(order);
    return order;
  }

  nextLineId(): number {
    return ++this.#lastLineId;
  }

  remove(order: Order): void {
    this.all.splice(this.all.indexOf(order), 1);
    this.#byId.delete(order.id);
    this.#dropPhone(order);
  }

  setReceiver(order: Order, receiver: Receiver): void {
    this.#dropPhone(order);
    order.receiver = receiver;
    this.#addPhone(order);
    this.#byPhone.get(phoneKey(receiver.phone))?.sort((one, other) => one.id - other.id);
  }

  #index(order: Order): void {
    this.#byId.set(order.id, order);
    this.#addPhone(order);
  }

  #addPhone(order: Order): void {
    const key = phoneKey(order.receiver.phone);
    const list = this.#byPhone.get(key);
    if (list) list.push(order);
    else this.#byPhone.set(key, [order]);
  }

  #dropPhone(order: Order): void {
    const list = this.#byPhone.get(phoneKey(order.receiver.phone));
    list?.splice(list.indexOf(order), 1);
  }
}

/** By date instead of id, because imported orders may be older than their ids suggest. */
export const latestOrder = (list: readonly Order[]): Order | undefined =>
  list.reduce<Order | undefined>(
    (last, one) => (last && last.placed_at > one.placed_at ? last : one),
    undefined,
  );

export const orders = table((company: Store) => new OrderBook(seedOrders(company)));

export const deliveredOrders = (company: Store): Order[] =>
  company.get(orders).all.filter(({ status_code }) => status_code === 'delivered');
