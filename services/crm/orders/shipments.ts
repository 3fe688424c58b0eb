import { isoTime } from '../../core/days';
import { notFound } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { decimalText } from '../amounts';
import { couriers } from './couriers';
import { grandTotal, type Order, orders } from './orders';
import { SHIPPED_STATUSES } from './statuses';

export interface TrackingEvent {
  occurred_at: number;
  raw_status: string;
  mapped_status: string;
  note: string;
}

export interface Shipment {
  id: number;
  order_id: number;
  courier_id: number;
  awb_no: string;
  status: string;
  booked_at: number;
  last_sync_at: number | null;
  cod_amount: number;
  /** Created on first access for sample shipments. */
  events?: TrackingEvent[];
}

const PARCEL_STATUS: Record<string, string> = {
  shipped: 'in_transit',
  delivered: 'delivered',
  partial: 'partial',
  exchange: 'delivered',
  shift_again: 'returning',
  pending_return: 'returning',
  rto: 'returned',
  returned: 'returned',
  partial_return: 'returned',
  lost: 'lost',
};

/** Shipments of a company. */
class Shipments {
  readonly #byId = new Map<number, Shipment>();
  readonly #byOrder = new Map<number, Shipment[]>();
  readonly #byAwb = new Map<string, Shipment>();
  #lastId = 0;

  get(id: number): Shipment {
    const shipment = this.#byId.get(id);
    if (!shipment) throw notFound('Shipment');
    return shipment;
  }

  byAwb(awb: string): Shipment | undefined {
    return this.#byAwb.get(awb.trim().toUpperCase());
  }

  /** The latest first. */
  ofOrder(orderId: number): readonly Shipment[] {
    return this.#byOrder.get(orderId) ?? [];
  }

  add(prefix: string, fields: Omit<Shipment, 'id' | 'awb_no'>): Shipment {
    const id = ++this.#lastId;
    const shipment: Shipment = { id, awb_no: `${prefix}-${100_000 + id}`, ...fields };
    this.#byId.set(id, shipment);
    this.#byAwb.set(shipment.awb_no, shipment);
    const others = this.#byOrder.get(shipment.order_id);
    if (others) others.unshift(shipment);
    else this.#byOrder.set(shipment.order_id, [shipment]);
    return shipment;
  }
}

export const shipments = table((company) => {
  const book = new Shipments();
  const [first, second] = company.get(couriers);
  if (!first) return book;
  for (const order of company.get(orders).all) {
    if (!SHIPPED_STATUSES.has(order.status_code)) continue;
    const courier = second && order.id % 3 === 0 ? second : first;
    book.add(courier.prefix, {
      order_id: order.id,
      courier_id: courier.id,
      status: PARCEL_STATUS[order.status_code] ?? 'booked',
      // Before `status_updated_at`, even if the order has just been placed.
      booked_at: order.placed_at + Math.min(3_600_000, (order.status_updated_at - order.placed_at) / 2),
      last_sync_at: order.status_updated_at,
      cod_amount: Math.max(0, grandTotal(order) - order.advance_paid),
    });
  }
  return book;
});

/** Tracking events of a shipment, oldest first. */
export function trackingOf(shipment: Shipment): TrackingEvent[] {
  shipment.events ??= [
    trackingEvent(shipment.booked_at, 'booked', 'Parcel registered'),
    ...(shipment.status === 'booked'
      ? []
      : [trackingEvent(shipment.last_sync_at ?? shipment.booked_at, shipment.status, '')]),
  ];
  return shipment.events;
}

export const trackingEvent = (occurred_at: number, mapped_status: string, note: string): TrackingEvent => ({
  occurred_at,
  raw_status: mapped_status.replaceAll('_', ' ').replace(/^./, (letter) => letter.toUpperCase()),
  mapped_status,
  note,
});

const courierOf = (company: Store, { courier_id }: Shipment) =>
  company.get(couriers).find(({ id }) => id === courier_id);

export function shipmentJson(company: Store, shipment: Shipment, request?: Request) {
  const courier = courierOf(company, shipment);
  return {
    id: shipment.id,
    order_id: shipment.order_id,
    awb_no: shipment.awb_no,
    status: shipment.status,
    courier_name: courier?.display_name ?? '',
    adapter_code: courier?.adapter_code ?? '',
    label_url: request ? labelAddress(company, shipment, request) : null,
    cod_amount: decimalText(shipment.cod_amount),
    booked_at: isoTime(shipment.booked_at),
    last_sync_at: shipment.last_sync_at === null ? null : isoTime(shipment.last_sync_at),
    tracking_events: trackingOf(shipment).map((one, index) => ({
      id: shipment.id * 100 + index,
      ...one,
      occurred_at: isoTime(one.occurred_at),
    })),
  };
}

const labelAddress = (company: Store, { awb_no }: Shipment, request: Request) =>
  new URL(`/crm/media/labels/${company.tenantId}/${awb_no}`, request.url).href;

/** The latest booking of an order, as the lists show it. */
export function shipmentSummary(company: Store, order: Order) {
  const latest = company.get(shipments).ofOrder(order.id)[0];
  if (!latest) return null;
  const courier_name = courierOf(company, latest)?.display_name ?? '';
  return { awb_no: latest.awb_no, courier_name, status: latest.status };
}
