import { create } from 'zustand';
import { localStore, tabStore } from '../../common/device/storage';
import { decodeJwtPayload } from '../../common/session/jwt';
import { endLogin, expireLogin, renewLogin, startLogin } from '../../common/session/logins';
import { takeStoredPath } from '../../common/session/persistedPages';
import { ERP_SCHEMA_KEY } from '../../common/session/personalKeys';
import { LAST_ROUTE_KEYS, REFRESH_KEYS, TOKEN_KEYS } from '../../common/session/sharedKeys';
import type { Tokens } from '../../common/session/tokenRenewal';

export const LAST_ROUTE_KEY = LAST_ROUTE_KEYS.erp;
const COMPANY_KEY = 'brimvale.company_id';
const RETURN_TO_KEY = 'brimvale.return_to';
const LAST_ACCOUNT_KEY = 'brimvale.last_account_id';

interface Entitlement {
  schema_name: string;
  module_code: string;
}

/** The claims of an access token that the ERP uses. */
export interface AccessTokenClaims {
  entitlements?: Entitlement[];
  brimvale_account_id?: number | string;
  /** Id of this login at the ERP service. */
  sid?: string;
}

interface Session {
  /** The access token; null when signed out. */
  token: string | null;
  /** The business that is sent with each request; null for users without one. */
  schema: string | null;
  /** Id of the open company. */
  companyId: number | null;
  /** Number of sessions that have ended since the page was loaded. */
  epoch: number;
  /** After a login; `email` identifies the user if the token doesn't. */
  start(tokens: Tokens, email?: string): void;
  /** After a token refresh. */
  renew(tokens: Tokens): void;
  /** When the service doesn't accept the login any more. */
  expire(): void;
  /** When the user signs out. */
  end(): void;
  setCompanyId(id: number): void;
}

export const readClaims = (token: string | null): AccessTokenClaims =>
  (token && decodeJwtPayload(token)) || {};

/** The business that a token gives access to: the one with the accounting module, otherwise the first. */
export function pickTenantEntitlement(entitlements: unknown): Entitlement | null {
  if (!Array.isArray(entitlements)) return null;
  return entitlements.find(({ module_code }) => module_code === 'ACC') ?? entitlements[0] ?? null;
}

const schemaOf = (token: string) =>
  pickTenantEntitlement(readClaims(token).entitlements)?.schema_name ?? null;

/** Whether two tokens have the same user and business. A refreshed token without a business has the current one. */
export function isSameOwner(one: string, other: string): boolean {
  const owner = (token: string) => {
    const { brimvale_account_id, sid } = readClaims(token);
    return `${brimvale_account_id ?? sid} ${schemaOf(token) ?? useSession.getState().schema}`;
  };
  return owner(one) === owner(other);
}

const readId = (key: string, store = localStore): number | null => {
  const id = Number(store.get(key) || Number.NaN);
  return Number.isFinite(id) ? id : null;
};

/** A reloaded tab keeps its company, even if other tabs have switched. A new tab starts with the last one opened. */
function storeCompany(id: number | null): number | null {
  if (id !== null) for (const store of [tabStore, localStore]) store.set(COMPANY_KEY, String(id));
  return id;
}

export const storedAccessToken = () => localStore.get(TOKEN_KEYS.erp);
export const storedRefreshToken = () => localStore.get(REFRESH_KEYS.erp);

function storeSchema(schema: string | null): void {
  if (schema) localStore.set(ERP_SCHEMA_KEY, schema);
  else localStore.remove(ERP_SCHEMA_KEY);
}

const storedSession = () => ({
  token: storedRefreshToken() ? storedAccessToken() : null,
  schema: localStore.get(ERP_SCHEMA_KEY) || null,
});

export const useSession = create<Session>()((set, get) => ({
  ...storedSession(),
  companyId: storeCompany(readId(COMPANY_KEY, tabStore) ?? readId(COMPANY_KEY)),
  epoch: 0,

  start(tokens, email) {
    const account = readClaims(tokens.access).brimvale_account_id;
    const schema = schemaOf(tokens.access);
    startLogin('erp', tokens, account === undefined ? email : String(account));
    storeSchema(schema);
    set({ token: tokens.access, schema });
  },

  renew(tokens) {
    const schema = schemaOf(tokens.access) ?? get().schema;
    renewLogin('erp', tokens);
    storeSchema(schema);
    set({ token: tokens.access, schema });
  },

  expire() {
    expireLogin('erp');
    storeSchema(null);
    set({ token: null, schema: null, epoch: get().epoch + 1 });
  },

  end() {
    endLogin('erp');
    set({ token: null, schema: null, epoch: get().epoch + 1 });
  },

  setCompanyId(companyId) {
    set({ companyId: storeCompany(companyId) });
  },
}));

/** The id of the open company, for requests. */
export const openCompanyId = (): number | null => useSession.getState().companyId;

export const rememberReturnPath = (path: string) => tabStore.set(RETURN_TO_KEY, path);

/** The page that was requested without a login, or on which the last login ended. Returned only once. */
export function takeReturnPath(): string | null {
  const requested = tabStore.get(RETURN_TO_KEY);
  tabStore.remove(RETURN_TO_KEY);
  const storedPath = takeStoredPath('erp');
  return requested ?? storedPath;
}

const categoryKey = (entryType: string) =>
  `brimvale.last_category_id.${entryType === 'income' ? 'income' : 'expense'}`;

/** The choice in the last entry is the default for the next one. */
export const loadLastCategory = (entryType: string) => readId(categoryKey(entryType));
export const saveLastCategory = (entryType: string, id: number) =>
  localStore.set(categoryKey(entryType), String(id));
export const loadLastAccount = () => readId(LAST_ACCOUNT_KEY);
export const saveLastAccount = (id: number) => localStore.set(LAST_ACCOUNT_KEY, String(id));
