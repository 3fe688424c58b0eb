import { queryOptions } from '@tanstack/react-query';
import { goneFrom, newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { buildQuery, flag } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { del, get, patch, post } from '../request';

/** Connected web stores, and their orders that couldn't be imported. */

export interface StoreConnection {
  id: number;
  display_name: string;
  store_url: string;
  provider_code: string;
  active: boolean;
  /** Where the store's plugin sends abandoned checkouts: directly to the CRM, or to the store as orders. */
  delivery_mode: 'crm_direct' | 'wc_order';
  webhook_url: string | null;
  webhook_token: string | null;
  /** `ok`, or the problem with the webhook's registration in the store. */
  webhook_sync?: string | null;
  /** Only returned once, for a new connection or a new secret. */
  webhook_secret?: string;
}

export interface StoreAccess {
  store_url: string;
  credentials: { consumer_key: string; consumer_secret: string };
}

type StoreChange =
  { active: boolean } | { delivery_mode: StoreConnection['delivery_mode'] } | { rotate_webhook_secret: true };

const CONNECTIONS = '/api/v1/store-connections/';

export const listStoreConnections = ({ includeInactive = false } = {}) =>
  get<StoreConnection[]>(`${CONNECTIONS}${buildQuery({ include_inactive: flag(includeInactive) })}`);

export interface StoreImportError {
  id: number;
  external_order_id: string | null;
  reason_code: string;
  reason_detail?: string | null;
  missing_skus: string[] | null;
  /** `open` until it is resolved or dismissed. */
  status: string;
  created_at: string | null;
}

interface RetriedImport {
  order_id?: number | null;
  /** The response was lost, but the import error is no longer open. */
  isGone?: boolean;
}

const IMPORT_ERRORS = '/api/v1/store-import-errors/';

/** An empty `status` returns all of them. */
export const listStoreImportErrors = ({ status = 'open' } = {}) =>
  get<StoreImportError[]>(status ? `${IMPORT_ERRORS}?status=${encodeURIComponent(status)}` : IMPORT_ERRORS);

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

export const storeQueries = {
  connections: (includeInactive = false) =>
    queryOptions({
      queryKey: storeKeys.connections(includeInactive),
      queryFn: () => listStoreConnections({ includeInactive }),
    }),
  importErrors: () =>
    queryOptions({ queryKey: storeKeys.importErrors(), queryFn: () => listStoreImportErrors() }),
};

const listAllStores = () => listStoreConnections({ includeInactive: true });
/** Whether the error is no longer open. */
const isSettled = goneFrom(
  (_: number) => listStoreImportErrors(),
  (error, id) => error.id === id,
);

const changeStore = ({ id, ...change }: StoreChange & { id: number }) =>
  patch<StoreConnection>(`${CONNECTIONS}${id}/`, change);

const touchedByStore = () => [storeKeys.connectionsRoot()];
const touchedByError = () => [storeKeys.importErrorsRoot()];

export const storeChanges = {
  /** Only tests the access data, without storing them. */
  test: defineChange({
    send: (access: StoreAccess) => post<{ message?: string }>(`${CONNECTIONS}test/`, access),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  connect: defineChange({
    send: (connection: StoreAccess & { display_name: string }) =>
      post<StoreConnection>(CONNECTIONS, { ...connection, register_webhook: true }),
    invalidates: touchedByStore,
    // The webhook secret is lost with the response. Users can rotate it to get a new one.
    retry: newIn(() => listStoreConnections(), containsValues),
  }),
  update: defineChange({
    send: changeStore,
    invalidates: touchedByStore,
    // Repeated immediately after a lost response: it contained the new secret, and the old one is no longer valid.
    retry: changeStore,
  }),
  rename: defineChange({
    async send({ id, ...edit }: Edit<{ display_name: string }>) {
      const stored = (await listAllStores()).find((store) => store.id === id);
      return patch<StoreConnection>(`${CONNECTIONS}${id}/`, mergeFields(edit, stored));
    },
    invalidates: touchedByStore,
    retry: 'idempotent',
  }),
  remove: defineChange({
    send: (id: number) => del(`${CONNECTIONS}${id}/`),
    invalidates: touchedByStore,
    retry: goneFrom(listAllStores, (store, id) => store.id === id),
  }),
  /** The service reads the store's products in the background. */
  sync: defineChange({
    send: (id: number) => post(`${CONNECTIONS}${id}/sync-products/`, {}),
    invalidates: touchedByStore,
    retry: 'idempotent',
  }),
  /** Returns the id of the order if the import has worked. */
  retryImport: defineChange({
    send: (id: number) => post<RetriedImport>(`${IMPORT_ERRORS}${id}/retry/`, {}),
    invalidates: touchedByError,
    // Repeating the import could create a second order.
    retry: async (id) => (await isSettled(id)) && { isGone: true },
  }),
  dismissImport: defineChange({
    send: (id: number) => post(`${IMPORT_ERRORS}${id}/dismiss/`, {}),
    invalidates: touchedByError,
    retry: isSettled,
  }),
};
