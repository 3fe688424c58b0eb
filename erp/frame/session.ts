import { create } from 'zustand';
import { decodeJwtPayload } from '../../common/jwt';
import { forgetPerson } from '../../common/personalKeys';
import { LAST_ROUTE_KEYS, REFRESH_KEYS, TOKEN_KEYS } from '../../common/sharedKeys';
import { signingOut } from '../../common/signingOut';
import { localStore, tabStore } from '../../common/storage';

export const LAST_ROUTE_KEY = LAST_ROUTE_KEYS.erp;
const SCHEMA_KEY = 'brimvale.schema_name';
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
  completeLogin(access: string, refresh?: string): void;
  /** New tokens of the same login. */
  renew(access: string, refresh?: string): void;
  logout(): void;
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

/** Whether two access tokens are of one person in one business. */
export function isSameOwner(one: string, other: string): boolean {
  const owner = (token: string) => {
    const { brimvale_account_id, sid } = readClaims(token);
    return `${brimvale_account_id ?? sid} ${schemaOf(token)}`;
  };
  return owner(one) === owner(other);
}

const readId = (key: string): number | null => {
  const id = Number(localStore.get(key) || Number.NaN);
  return Number.isFinite(id) ? id : null;
};

export const storedAccessToken = () => localStore.get(TOKEN_KEYS.erp);
export const storedRefreshToken = () => localStore.get(REFRESH_KEYS.erp);

/** The ERP keeps its login in this browser alone, without a copy in the phone's durable store. */
function store(access: string, refresh: string | undefined, schema: string | null): void {
  localStore.set(TOKEN_KEYS.erp, access);
  if (refresh) localStore.set(REFRESH_KEYS.erp, refresh);
  if (schema) localStore.set(SCHEMA_KEY, schema);
  else localStore.remove(SCHEMA_KEY);
}

const storedSession = () => ({
  token: storedRefreshToken() ? storedAccessToken() : null,
  schema: localStore.get(SCHEMA_KEY) || null,
});

export const useSession = create<Session>()((set, get) => ({
  ...storedSession(),
  companyId: readId(COMPANY_KEY),
  epoch: 0,

  completeLogin(access, refresh) {
    signingOut.end();
    const schema = schemaOf(access);
    store(access, refresh, schema);
    set({ token: access, schema });
  },

  renew(access, refresh) {
    const schema = schemaOf(access) ?? get().schema;
    store(access, refresh, schema);
    set({ token: access, schema });
  },

  logout() {
    forgetPerson('erp');
    localStore.remove(SCHEMA_KEY);
    set({ token: null, schema: null, epoch: get().epoch + 1 });
  },

  setCompanyId(companyId) {
    localStore.set(COMPANY_KEY, String(companyId));
    set({ companyId });
  },
}));

/** Whoever signs out in one tab leaves no books open in another. */
export function followSignOut(): void {
  window.addEventListener('storage', ({ key }) => {
    // No key: all storage was emptied.
    if (key !== null && key !== TOKEN_KEYS.erp) return;
    if (storedAccessToken() || !useSession.getState().token) return;
    signingOut.begin();
    useSession.getState().logout();
  });
}

/** The company whose books are open, for the calls that work on them. */
export const openCompany = (): number | null => useSession.getState().companyId;

export const rememberReturnPath = (path: string) => tabStore.set(RETURN_TO_KEY, path);

/** The page that a signed-out person asked for; it is given once. */
export function takeReturnPath(): string | null {
  const path = tabStore.get(RETURN_TO_KEY);
  tabStore.remove(RETURN_TO_KEY);
  return path;
}

const categoryKey = (entryType: string) =>
  `brimvale.last_category_id.${entryType === 'income' ? 'income' : 'expense'}`;

/** What was picked in the last entry is offered in the next one. */
export const loadLastCategory = (entryType: string) => readId(categoryKey(entryType));
export const saveLastCategory = (entryType: string, id: number) =>
  localStore.set(categoryKey(entryType), String(id));
export const loadLastAccount = () => readId(LAST_ACCOUNT_KEY);
export const saveLastAccount = (id: number) => localStore.set(LAST_ACCOUNT_KEY, String(id));
