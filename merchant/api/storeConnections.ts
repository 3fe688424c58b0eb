import { buildQuery, flag } from '../../common/office/calls/query';
import { del, get, patch, post } from './request';

/** The web stores whose orders flow in, and the orders that could not. */

export interface StoreConnection {
  id: number;
  display_name: string;
  store_url: string;
  provider_code: string;
  active: boolean;
  /** Where the store's plugin sends checkouts that nobody finished: here, or to the store as orders. */
  delivery_mode: 'crm_direct' | 'wc_order';
  webhook_url: string | null;
  webhook_token: string | null;
  /** `ok`, or what is wrong with the store's registration. */
  webhook_sync?: string | null;
  /** Comes once, with a new connection or a new secret. */
  webhook_secret?: string;
}

interface StoreAccess {
  store_url: string;
  credentials: { consumer_key: string; consumer_secret: string };
}

type StoreChange =
  | { display_name: string }
  | { active: boolean }
  | { delivery_mode: StoreConnection['delivery_mode'] }
  | { rotate_webhook_secret: true };

const CONNECTIONS = '/api/v1/store-connections/';

export const listStoreConnections = ({ includeInactive = false } = {}) =>
  get<StoreConnection[]>(`${CONNECTIONS}${buildQuery({ include_inactive: flag(includeInactive) })}`);
export const createStoreConnection = (
  connection: StoreAccess & { display_name: string; register_webhook: boolean },
) => post<StoreConnection>(CONNECTIONS, connection);
export const updateStoreConnection = (id: number, change: StoreChange) =>
  patch<StoreConnection>(`${CONNECTIONS}${id}/`, change);
export const deleteStoreConnection = (id: number) => del(`${CONNECTIONS}${id}/`);
/** The service reads the store's products in the background. */
export const syncStoreProducts = (id: number) => post(`${CONNECTIONS}${id}/sync-products/`, {});
export const testStoreConnection = (access: StoreAccess) =>
  post<{ message?: string }>(`${CONNECTIONS}test/`, access);

export interface StoreImportError {
  id: number;
  external_order_id: string | null;
  reason_code: string;
  reason_detail?: string | null;
  missing_skus: string[] | null;
  /** `open` while it waits for somebody. */
  status: string;
  created_at: string | null;
}

const IMPORT_ERRORS = '/api/v1/store-import-errors/';

/** The empty status asks for all of them. */
export const listStoreImportErrors = ({ status = 'open' } = {}) =>
  get<StoreImportError[]>(status ? `${IMPORT_ERRORS}?status=${encodeURIComponent(status)}` : IMPORT_ERRORS);
/** Names the order when there is one now. */
export const retryStoreImportError = (id: number) =>
  post<{ order_id?: number | null }>(`${IMPORT_ERRORS}${id}/retry/`, {});
export const dismissStoreImportError = (id: number) => post(`${IMPORT_ERRORS}${id}/dismiss/`, {});

export const storeKeys = {
  all: ['stores'],
  connectionsRoot: () => ['stores', 'connections'],
  connections: (includeInactive = false) => [
    'stores',
    'connections',
    includeInactive ? 'inactive' : 'active',
  ],
  importErrorsRoot: () => ['stores', 'import-errors'],
  importErrors: (status = 'open') => ['stores', 'import-errors', status],
};
