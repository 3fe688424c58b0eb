import { Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import type { Member } from '../../people';
import { roundToFourDecimals } from '../amounts';
import { wasReturned } from '../figures/figures';
import { checkBooksOpen, historyOf, setStatus } from './changes';
import { type Courier, courierOf } from './couriers';
import { grandTotal, type Order, orders } from './orders';
import { type Shipment, shipmentJson, shipments, trackingEvent, trackingOf } from './shipments';
import { SOLD_STATUSES, stockStageOf } from './statuses';

const ENDED = new Set(['delivered', 'partial', 'cancelled', 'returned', 'lost']);

/** Books a shipment with a courier. Another one for the same order needs `confirm_duplicate`. */
export function bookShipment(
  company: Store,
  user: Member,
  order: Order,
  request: { courier: Courier; cod_amount?: number | undefined; confirm_duplicate?: boolean | undefined },
): Shipment {
  const { courier } = request;
  checkBookable(company, order, request.confirm_duplicate);
  if (courier.temper === 'refuses') {
    throw new Refusal(502, `${courier.display_name}: this merchant account is suspended.`, 'courier_refused');
  }
  const now = Date.now();
  const shipment = company.get(shipments).add(courier.prefix, {
    order_id: order.id,
    courier_id: courier.id,
    status: 'booked',
    booked_at: now,
    last_sync_at: null,
    cod_amount: request.cod_amount ?? amountToCollect(company, order),
    events: [trackingEvent(now, 'booked', 'Parcel registered')],
  });
  if (order.status_code !== 'rts') {
    setStatus(company, order, 'rts', { user, via: 'courier', reason: shipment.awb_no });
  }
  return shipment;
}

/** Amount to collect on delivery, less what was collected with an earlier shipment, as in an exchange. */
function amountToCollect(company: Store, order: Order): number {
  const collected = company
    .get(shipments)
    .ofOrder(order.id)
    .filter(({ status }) => status === 'delivered')
    .reduce((sum, { cod_amount }) => sum + cod_amount, 0);
  return roundToFourDecimals(Math.max(0, grandTotal(order) - order.advance_paid - collected));
}

function checkBookable(company: Store, order: Order, confirmed = false): void {
  checkBooksOpen(order);
  const live = company
    .get(shipments)
    .ofOrder(order.id)
    .find(({ status }) => !ENDED.has(status));
  if (live && !confirmed) {
    throw new Refusal(409, 'This order is booked with a courier already.', 'duplicate_booking', {
      existing_shipment: shipmentJson(company, live),
    });
  }
  const ready = order.workflow_code === 'approved' && !UNSHIPPABLE_STATUSES.has(order.status_code);
  if (!ready) {
    throw new Refusal(
      409,
      `An order in ${order.status_code} cannot be sent to a courier.`,
      'not_ready_to_ship',
    );
  }
}

const HAS_ENDED = new Set(['delivered', 'partial', 'returned', 'partial_return', 'rto', 'lost']);

/** Statuses of approved orders that can't be shipped any more. */
const UNSHIPPABLE_STATUSES = new Set([...HAS_ENDED, 'pending_cancel']);

/** Order status by shipment status. The other shipment statuses don't change the order. */
const ORDER_STATUS: Record<string, string> = {
  picked: 'shipped',
  in_transit: 'shipped',
  out_for_delivery: 'shipped',
  delivered: 'delivered',
  cancelled: 'pending_cancel',
};

export function setParcelStatus(
  company: Store,
  shipment: Shipment,
  status: string,
  change: { user: Member | null; via: string; note?: string },
): void {
  trackingOf(shipment).push(trackingEvent(Date.now(), status, change.note ?? ''));
  shipment.status = status;
  const order = company.get(orders).find(shipment.order_id);
  if (!order || isDecidedByOthers(company, order, shipment, status)) return;
  const comesBack = status === 'cancelled' && stockStageOf(order.status_code) === 'out';
  const to = comesBack ? 'pending_return' : ORDER_STATUS[status];
  if (to && order.status_code !== to && !isOutdatedStatus(order, to)) {
    setStatus(company, order, to, { user: change.user, via: change.via, reason: shipment.awb_no });
  }
}

/** Whether the order is already further than `to`, because staff were faster than the courier's system. */
const isOutdatedStatus = (order: Order, to: string): boolean =>
  wasReturned(order) ||
  (to === 'shipped' && (HAS_ENDED.has(order.status_code) || order.status_code === 'pending_return')) ||
  (to === 'delivered' && order.status_code === 'partial') ||
  // Was delivered, at least in part, and is now being returned or exchanged.
  (to !== 'pending_return' &&
    stockStageOf(order.status_code) === 'out' &&
    SOLD_STATUSES.has(historyOf(order).at(-1)?.from_code ?? ''));

/** With several shipments, one delivery is enough for `delivered`, but cancelling needs all of them to have ended. */
function isDecidedByOthers(company: Store, order: Order, shipment: Shipment, status: string): boolean {
  const others = company
    .get(shipments)
    .ofOrder(order.id)
    .filter((one) => one !== shipment);
  const hasArrived = order.status_code === 'delivered' && others.some((one) => one.status === 'delivered');
  return hasArrived || (status === 'cancelled' && others.some((one) => !ENDED.has(one.status)));
}

export function scanParcel(company: Store, user: Member, awb: string, status: string) {
  const shipment = company.get(shipments).byAwb(awb);
  if (!shipment) {
    return {
      shipment_id: null,
      awb_no: awb,
      order_id: null,
      from_status: 'not_found',
      to_status: 'not_found',
      changed: false,
    };
  }
  const from_status = shipment.status;
  const changed = from_status !== status;
  if (changed) setParcelStatus(company, shipment, status, { user, via: 'scanner' });
  const { id: shipment_id, awb_no, order_id } = shipment;
  return { shipment_id, awb_no, order_id, from_status, to_status: status, changed };
}

const NEXT_STATUS: Record<string, string> = {
  booked: 'picked',
  picked: 'in_transit',
  in_transit: 'out_for_delivery',
  out_for_delivery: 'delivered',
};

/** Gets the status from the courier. The simulated shipment moves on by one step each time. */
export function refreshTracking(company: Store, shipment: Shipment): void {
  const next = NEXT_STATUS[shipment.status];
  if (next) setParcelStatus(company, shipment, next, { user: null, via: 'courier' });
  shipment.last_sync_at = Date.now();
}

export interface CourierJob {
  id: number;
  order_id: number;
  status: 'queued' | 'running' | 'failed' | 'dead' | 'succeeded';
  error: string;
}

export const courierJobs = table((): CourierJob[] => []);

/** Duration of each step of a booking in the background. */
const STEP_MS = 1200;

/** Queues a bulk booking, which is sent to the courier in the background. */
export function queueBooking(company: Store, user: Member, order: Order, courierId: number): CourierJob {
  const courier = courierOf(company, courierId);
  checkBookable(company, order);
  const jobs = company.get(courierJobs);
  const waiting = jobs.some(
    ({ order_id, status }) => order_id === order.id && status !== 'succeeded' && status !== 'dead',
  );
  if (waiting) throw new Refusal(409, 'This order is on its way to a courier.', 'booking_queued');
  const job: CourierJob = { id: company.next('courierJob'), order_id: order.id, status: 'queued', error: '' };
  jobs.push(job);

  const later = (steps: number, run: () => void) => setTimeout(run, steps * STEP_MS).unref();
  const book = () => {
    try {
      bookShipment(company, user, order, { courier });
      Object.assign(job, { status: 'succeeded', error: '' });
    } catch (error) {
      Object.assign(job, { status: 'dead', error: String((error as Error).message) });
    }
  };
  later(1, () => {
    job.status = 'running';
  });
  if (courier.temper === 'needs_retry') {
    later(2, () => Object.assign(job, { status: 'failed', error: `${courier.display_name} did not answer` }));
    later(4, book);
  } else if (courier.temper !== 'silent') later(2, book);
  return job;
}
