import { queryOptions } from '@tanstack/react-query';
import { goneFrom, newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { buildQuery, flag } from '../../../common/office/calls/query';
import { holds } from '../../../common/values/holds';
import { del, get, patch, post } from '../request';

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
  /** `open` while it waits for somebody. */
  status: string;
  created_at: string | null;
}

interface RetriedImport {
  order_id?: number | null;
  /** No answer has come, but the store's order is not held any more. */
  isGone?: boolean;
}

const IMPORT_ERRORS = '/api/v1/store-import-errors/';

/** The empty status asks for all of them. */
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
/** Whether nobody has to look after it any more. */
const isSettled = goneFrom(
  (_: number) => listStoreImportErrors(),
  (error, id) => error.id === id,
);

const changeStore = ({ id, ...change }: StoreChange & { id: number }) =>
  patch<StoreConnection>(`${CONNECTIONS}${id}/`, change);

const touchedByStore = () => [storeKeys.connectionsRoot()];
const touchedByError = () => [storeKeys.importErrorsRoot()];

export const storeChanges = {
  /** Stores nothing. */
  test: defineChange({
    send: (access: StoreAccess) => post<{ message?: string }>(`${CONNECTIONS}test/`, access),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  connect: defineChange({
    send: (connection: StoreAccess & { display_name: string }) =>
      post<StoreConnection>(CONNECTIONS, { ...connection, register_webhook: true }),
    invalidates: touchedByStore,
    // The store's secret got lost with the answer. Rotating it makes a new one.
    retry: newIn(() => listStoreConnections(), holds),
  }),
  update: defineChange({
    send: changeStore,
    invalidates: touchedByStore,
    // Repeated at once after a lost answer: the new secret got lost with it, and the old one is no longer valid.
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
  /** Names the order when there is one now. */
  retryImport: defineChange({
    send: (id: number) => post<RetriedImport>(`${IMPORT_ERRORS}${id}/retry/`, {}),
    invalidates: touchedByError,
    // A second try could make a second order.
    retry: async (id) => (await isSettled(id)) && { isGone: true },
  }),
  dismissImport: defineChange({
    send: (id: number) => post(`${IMPORT_ERRORS}${id}/dismiss/`, {}),
    invalidates: touchedByError,
    retry: isSettled,
  }),
};
