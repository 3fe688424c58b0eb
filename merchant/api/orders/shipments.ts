import { queryOptions } from '@tanstack/react-query';
import { goneFrom, newIn } from '../../../common/calls/retry';
import { isRefusal } from '../../../common/calls/sendOnce';
import { defineChange } from '../../../common/office/calls/defineChange';
import { changesOf, type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { buildQuery, flag } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { containsValues } from '../../../common/values/containsValues';
import { del, get, patch, post } from '../request';
import { orderKeys } from './orders';
import { getPaymentMatch } from './payments';

/** Couriers, shipments, and scanning many parcels at once. */

export interface CourierAdapter {
  adapter_code: string;
  display_name: string;
  /** For testing only. */
  mock: boolean;
  credential_fields: { key: string; label: string; required: boolean; secret: boolean }[];
}

export interface CourierConnection {
  id: number;
  adapter_code: string;
  display_name: string;
  active: boolean;
  is_preferred: boolean;
  /** The URL to which the courier sends status updates. */
  webhook_url?: string | null;
  /** Only returned once, for a new connection or a new secret. */
  webhook_hmac_secret?: string;
}

export interface TrackingEvent {
  id: number;
  occurred_at: string | null;
  /** The courier's own status, and the shipment status that it is mapped to. */
  raw_status: string;
  mapped_status?: string | null;
  note?: string | null;
}

export interface Shipment {
  id: number;
  courier_name: string | null;
  adapter_code?: string | null;
  awb_no: string | null;
  status: string;
  booked_at: string | null;
  last_sync_at: string | null;
  /** Cash to collect on delivery. */
  cod_amount: string;
  label_url: string | null;
  tracking_events?: TrackingEvent[];
}

export interface ScanResult {
  /** Null, like `order_id`, if no shipment has the scanned code. */
  shipment_id: number | null;
  awb_no: string;
  order_id: number | null;
  from_status: string;
  to_status: string;
  /** False if the shipment already had this status. */
  changed: boolean;
}

type Credentials = Record<string, string>;

export type CourierChange = { active: boolean } | { is_preferred: true } | { rotate_webhook_secret: true };

/** The statuses that a scan can set. */
export const SCAN_STATUS_OPTIONS = [
  'picked',
  'in_transit',
  'out_for_delivery',
  'delivered',
  'hold',
  'cancelled',
] as const;

const statusColor = colorsOf({
  delivered: 'teal',
  booked: 'blue',
  picked: 'blue',
  in_transit: 'cyan',
  out_for_delivery: 'cyan',
  hold: 'orange',
  partial: 'orange',
  cancelled: 'red',
  lost: 'red',
});
export const shipmentStatusColor = (status: string | null | undefined) =>
  status?.startsWith('return') ? 'red' : statusColor(status);

export const shippingKeys = {
  all: ['shipping'],
  adapters: () => ['shipping', 'adapters'],
  couriersRoot: () => ['shipping', 'couriers'],
  couriers: (includeInactive = false) => ['shipping', 'couriers', includeInactive ? 'inactive' : 'active'],
  orderShipments: (orderId: number) => ['shipping', 'order', orderId],
  shipment: (id: number) => ['shipping', 'shipment', id],
};

const COURIERS = '/api/v1/couriers/';

export const listCourierAdapters = () => get<CourierAdapter[]>(`${COURIERS}adapters/`);
export const listCouriers = ({ includeInactive = false } = {}) =>
  get<CourierConnection[]>(COURIERS + buildQuery({ include_inactive: flag(includeInactive) }));
export const listOrderShipments = (orderId: number) =>
  get<Shipment[]>(`/api/v1/orders/${orderId}/shipments/`);
const getShipment = (id: number) => get<Shipment>(`/api/v1/shipments/${id}/`);

export const shipmentQueries = {
  adapters: () => queryOptions({ queryKey: shippingKeys.adapters(), queryFn: listCourierAdapters }),
  couriers: (includeInactive = false) =>
    queryOptions({
      queryKey: shippingKeys.couriers(includeInactive),
      queryFn: () => listCouriers({ includeInactive }),
    }),
  ofOrder: (orderId: number) =>
    queryOptions({
      queryKey: shippingKeys.orderShipments(orderId),
      queryFn: () => listOrderShipments(orderId),
    }),
  detail: (id: number) =>
    queryOptions({ queryKey: shippingKeys.shipment(id), queryFn: () => getShipment(id) }),
};

const touchedByParcel = ({ order_id }: { order_id: number }) => [
  shippingKeys.orderShipments(order_id),
  ['shipping', 'shipment'],
  orderKeys.detail(order_id),
  orderKeys.lists(),
  ['customer-intelligence'],
];

const touchedByCourier = () => [shippingKeys.couriersRoot()];

const changeCourier = ({ id, ...change }: CourierChange & { id: number }) =>
  patch<CourierConnection>(`${COURIERS}${id}/`, change);

const listAllCouriers = () => listCouriers({ includeInactive: true });

export const courierChanges = {
  /** Only tests the credentials, without storing them. */
  test: defineChange({
    send: (courier: { adapter_code: string; credentials: Credentials }) =>
      post<{ message?: string }>(`${COURIERS}test-connection/`, courier),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  connect: defineChange({
    send: (courier: {
      adapter_code: string;
      display_name: string;
      credentials: Credentials;
      is_preferred: boolean;
    }) => post<CourierConnection>(COURIERS, courier),
    invalidates: touchedByCourier,
    // The webhook secret is lost with the response. Users can rotate it to get a new one.
    retry: newIn(() => listCouriers(), containsValues),
  }),
  update: defineChange({
    send: changeCourier,
    invalidates: touchedByCourier,
    // Repeated immediately after a lost response: it contained the new secret, and the old one is no longer valid.
    retry: changeCourier,
  }),
  /** Omitted credentials are left unchanged. */
  edit: defineChange({
    async send({ id, credentials, ...edit }: Edit<{ display_name: string }> & { credentials?: Credentials }) {
      const stored = (await listAllCouriers()).find((courier) => courier.id === id);
      const name = changesOf(stored ?? edit.opened, mergeFields(edit, stored));
      return patch<CourierConnection>(`${COURIERS}${id}/`, { ...name, ...(credentials && { credentials }) });
    },
    invalidates: touchedByCourier,
    retry: 'idempotent',
  }),
  remove: defineChange({
    send: (id: number) => del(`${COURIERS}${id}/`),
    invalidates: touchedByCourier,
    retry: goneFrom(listAllCouriers, (courier, id) => courier.id === id),
  }),
};

const scanShipmentStatuses = (scans: readonly { awb_no: string; status: string }[]) =>
  post<{ results: ScanResult[] }>('/api/v1/orders/scan/', { scans });

/** The current amount due, as a colleague may have changed the order since the page was loaded. */
async function amountDue(orderId: number): Promise<string | undefined> {
  try {
    return (await getPaymentMatch(orderId)).remaining;
  } catch (error) {
    if (isRefusal(error)) return undefined;
    throw error;
  }
}

interface Booking {
  order_id: number;
  courier_id: number;
  /** Defaults to the amount due. */
  cod_amount?: string | undefined;
  confirm_duplicate?: true | undefined;
}

export const shipmentChanges = {
  /** A second shipment for the same order is refused without `confirm_duplicate`. */
  book: defineChange({
    send: async ({ order_id, ...booking }: Booking) =>
      post<Shipment>(`/api/v1/orders/${order_id}/shipments/`, {
        ...booking,
        cod_amount: booking.cod_amount ?? (await amountDue(order_id)),
      }),
    invalidates: touchedByParcel,
    retry: newIn(({ order_id }) => listOrderShipments(order_id), containsValues),
  }),
  /** Fetches the latest status from the courier. */
  sync: defineChange({
    send: ({ id }: { id: number; order_id: number }) =>
      post<{ shipment?: Shipment | null }>(`/api/v1/shipments/${id}/sync/`, {}),
    invalidates: touchedByParcel,
    retry: 'idempotent',
  }),
  scan: defineChange({
    send: scanShipmentStatuses,
    invalidates: () => [orderKeys.all, shippingKeys.all],
    // Repeated immediately after a lost response: later it could reset parcels whose status has changed since.
    retry: scanShipmentStatuses,
  }),
};
