import { create } from 'zustand';
import { localStore, tabStore } from '../../common/device/storage';
import { decodeJwtPayload } from '../../common/session/jwt';
import { takeWayBack } from '../../common/session/leftPage';
import { endLogin, loseLogin, renewLogin, startLogin } from '../../common/session/logins';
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

/** What the ERP reads of an access token. */
export interface AccessTokenClaims {
  entitlements?: Entitlement[];
  brimvale_account_id?: number | string;
  /** This login at the ERP service. */
  sid?: string;
}

interface Session {
  /** The access token; without one nobody is signed in. */
  token: string | null;
  /** The business that the calls name; null for a person who has none. */
  schema: string | null;
  /** The company whose books are open. */
  companyId: number | null;
  /** Counts the sessions that ended on this page. */
  epoch: number;
  /** Somebody has signed in; `email` tells who it is where the token doesn't. */
  start(tokens: Tokens, email?: string): void;
  /** New tokens of the same login. */
  renew(tokens: Tokens): void;
  /** The service takes the login no more. */
  lose(): void;
  /** Somebody signs out. */
  end(): void;
  setCompanyId(id: number): void;
}

export const readClaims = (token: string | null): AccessTokenClaims =>
  (token && decodeJwtPayload(token)) || {};

/** The business that a token opens: the one of the books, else the first. */
export function pickTenantEntitlement(entitlements: unknown): Entitlement | null {
  if (!Array.isArray(entitlements)) return null;
  return entitlements.find(({ module_code }) => module_code === 'ACC') ?? entitlements[0] ?? null;
}

const schemaOf = (token: string) =>
  pickTenantEntitlement(readClaims(token).entitlements)?.schema_name ?? null;

/** Whether two access tokens are of one person in one business. A renewed one may name none: then it is the open one. */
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

/** A tab that is loaded anew stays with its company, whatever others have opened since. A new tab begins with the last. */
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

  lose() {
    loseLogin('erp');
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

/** The company whose books are open, for the calls that work on them. */
export const openCompany = (): number | null => useSession.getState().companyId;

export const rememberReturnPath = (path: string) => tabStore.set(RETURN_TO_KEY, path);

/** The page that a signed-out person asked for, or where the login had ended; it is given once. */
export function takeReturnPath(): string | null {
  const asked = tabStore.get(RETURN_TO_KEY);
  tabStore.remove(RETURN_TO_KEY);
  const left = takeWayBack('erp');
  return asked ?? left;
}

const categoryKey = (entryType: string) =>
  `brimvale.last_category_id.${entryType === 'income' ? 'income' : 'expense'}`;

/** What was picked in the last entry is offered in the next one. */
export const loadLastCategory = (entryType: string) => readId(categoryKey(entryType));
export const saveLastCategory = (entryType: string, id: number) =>
  localStore.set(categoryKey(entryType), String(id));
export const loadLastAccount = () => readId(LAST_ACCOUNT_KEY);
export const saveLastAccount = (id: number) => localStore.set(LAST_ACCOUNT_KEY, String(id));
