import { buildQuery, flag } from '../../common/office/calls/query';
import { colorsOf } from '../../common/office/values/colors';
import { del, get, patch, post } from './request';

/** Connected couriers, the parcels they carry, and parcels that are scanned by the dozen. */

export interface CourierAdapter {
  adapter_code: string;
  display_name: string;
  /** For trials only. */
  mock: boolean;
  credential_fields: { key: string; label: string; required: boolean; secret: boolean }[];
}

export interface CourierConnection {
  id: number;
  adapter_code: string;
  display_name: string;
  active: boolean;
  is_preferred: boolean;
  /** Where the courier reports back. */
  webhook_url?: string | null;
  /** Comes once, with a new connection or a new secret. */
  webhook_hmac_secret?: string;
}

export interface TrackingEvent {
  id: number;
  occurred_at: string | null;
  /** The courier's own word, and the shipment status it stands for. */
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
  /** Cash to collect at the door. */
  cod_amount: string;
  label_url: string | null;
  tracking_events?: TrackingEvent[];
}

export interface ScanResult {
  /** Like the order's, null for a code that no parcel has. */
  shipment_id: number | null;
  awb_no: string;
  order_id: number | null;
  from_status: string;
  to_status: string;
  /** False when the parcel was there already. */
  changed: boolean;
}

type Credentials = Record<string, string>;

type CourierChange =
  | { display_name?: string; credentials?: Credentials }
  | { active: boolean }
  | { is_preferred: true }
  | { rotate_webhook_secret: true };

/** What a scan can set. */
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
export const testCourierConnection = (courier: { adapter_code: string; credentials: Credentials }) =>
  post<{ message?: string }>(`${COURIERS}test-connection/`, courier);
export const listCouriers = ({ includeInactive = false } = {}) =>
  get<CourierConnection[]>(COURIERS + buildQuery({ include_inactive: flag(includeInactive) }));
export const createCourier = (courier: {
  adapter_code: string;
  display_name: string;
  credentials: Credentials;
  is_preferred: boolean;
}) => post<CourierConnection>(COURIERS, courier);
export const updateCourier = (id: number, change: CourierChange) =>
  patch<CourierConnection>(`${COURIERS}${id}/`, change);
export const deleteCourier = (id: number) => del(`${COURIERS}${id}/`);

export const listOrderShipments = (orderId: number) =>
  get<Shipment[]>(`/api/v1/orders/${orderId}/shipments/`);
/** Without an amount the courier collects what is left to pay. */
export const bookShipment = (
  orderId: number,
  booking: { courier_id: number; cod_amount?: string; confirm_duplicate?: true },
) => post<Shipment>(`/api/v1/orders/${orderId}/shipments/`, booking);
export const getShipment = (id: number) => get<Shipment>(`/api/v1/shipments/${id}/`);
/** Asks the courier for news. */
export const syncShipment = (id: number) =>
  post<{ shipment?: Shipment | null }>(`/api/v1/shipments/${id}/sync/`, {});
export const scanShipmentStatuses = (scans: readonly { awb_no: string; status: string }[]) =>
  post<{ results: ScanResult[] }>('/api/v1/orders/scan/', { scans });
