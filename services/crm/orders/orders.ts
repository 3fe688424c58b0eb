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
  /** How many of them came back and were unpacked. */
  returned_qty: number;
  unit_price: number;
  /** What one of them had cost when it was ordered; 0 while nobody knows. */
  unit_cost: number;
  cross_sell_qty: number;
  /** Who on the staff added it to an order that stood already. */
  added_by: number | null;
  is_price_override: boolean;
  /** The price was changed so much that somebody has to look at it. */
  is_fraud_review: boolean;
}

/** Who receives the parcel. Never changed in place, since orders to the same address share it. */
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

/** An order as it is kept: times in milliseconds, amounts as numbers; what others work out is not stored. */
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
  /** Absent until somebody asks or the first change; `historyOf` tells it. */
  events?: OrderEvent[];
}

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

  /** Orders that go to a phone, oldest first, whatever way the number is written. */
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

/** Imported orders are older than their numbers. */
export const latestOf = (list: readonly Order[]): Order | undefined =>
  list.reduce<Order | undefined>(
    (last, one) => (last && last.placed_at > one.placed_at ? last : one),
    undefined,
  );

export const orders = table((company: Store) => new OrderBook(seedOrders(company)));

export const deliveredOrders = (company: Store): Order[] =>
  company.get(orders).all.filter(({ status_code }) => status_code === 'delivered');
