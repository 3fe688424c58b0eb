import { create } from 'zustand';
import { localStore, nativeStorage, tabStore } from '../../common/device/storage';
import { ExplainedError } from '../../common/failures/failureText';
import { decodeJwtPayload } from '../../common/session/jwt';
import { endLogin, expireLogin, renewLogin, startLogin } from '../../common/session/logins';
import { takeStoredPath } from '../../common/session/persistedPages';
import { CRM_ACCOUNT_KEY, PERSON_KEYS } from '../../common/session/personalKeys';
import { LAST_ROUTE_KEYS, REFRESH_KEYS, TOKEN_KEYS } from '../../common/session/sharedKeys';
import type { Tokens } from '../../common/session/tokenRenewal';
import { DUPLICATE_DETECTION_FUNCTION_KEY } from './functionKeys';
import { expandMenuKeyAliases } from './menuAliases';
import type { PermissionCode } from './permissionCode';

const RETURN_TO_KEY = 'crm.return_to';
export const LAST_ROUTE_KEY = LAST_ROUTE_KEYS.merchant;

export interface SessionClaims {
  tenant_id: number;
  user_id: number;
  role: string;
  exp?: number;
}

export interface MenuVisibilityRow {
  menu_key: string;
  /** Missing or null if the row applies to the whole company. */
  role_id?: number | null;
  visible: boolean | null;
  position_override: number | null;
}

export type FunctionStatus = 'off' | 'founder_only' | 'on';

export interface FunctionGateState {
  status?: FunctionStatus;
  allowed?: boolean;
}

interface Gates {
  permissions: ReadonlySet<PermissionCode>;
  menuVisibility: Readonly<Record<string, boolean>>;
  menuRoleVisibility: Readonly<Record<string, boolean>>;
  functions: Readonly<Record<string, FunctionGateState>>;
  menuPositions: Readonly<Record<string, number>>;
  gatesLoaded: boolean;
}

interface AuthState extends Gates {
  token: string | null;
  claims: SessionClaims | null;
  /** The user's platform account, if known. */
  account: string | null;
  /** Whether the stored session has been read since the page loaded. */
  hydrated: boolean;
  /** The number of sessions that have ended since the page loaded. */
  epoch: number;
  /** Reads the stored session. */
  hydrate(): void;
  /** Starts a session after signing in. */
  start(tokens: Tokens): void;
  /** Updates the tokens of the current session. */
  renew(tokens: Tokens): void;
  /** Ends a session that the service no longer accepts. */
  expire(): void;
  /** Signs out. */
  end(): void;
  setGates(
    permissions: readonly PermissionCode[],
    rows: readonly MenuVisibilityRow[],
    functions?: Record<string, FunctionGateState>,
  ): void;
  hasPermission(code: PermissionCode): boolean;
  isMenuVisible(menuKey: string): boolean;
  hasFunctionAccess(functionKey: string): boolean;
  getFunctionStatus(functionKey: string): FunctionStatus;
}

const NO_GATES: Gates = {
  permissions: new Set(),
  menuVisibility: {},
  menuRoleVisibility: {},
  functions: {},
  menuPositions: {},
  gatesLoaded: false,
};

export function decodeSessionClaims(token: string): SessionClaims | null {
  const payload = decodeJwtPayload(token);
  if (!payload) return null;
  const tenant_id = claimedId(payload.tenant_id);
  const user_id = claimedId(payload.user_id);
  const role = String(payload.role ?? '');
  if (tenant_id === null || user_id === null || !role) return null;
  return { tenant_id, user_id, role, ...(typeof payload.exp === 'number' && { exp: payload.exp }) };
}

function claimedId(value: unknown): number | null {
  const id =
    typeof value === 'string' || typeof value === 'number' ? Number(value || Number.NaN) : Number.NaN;
  return Number.isFinite(id) ? id : null;
}

export const storedAccessToken = () => nativeStorage.get(TOKEN_KEYS.merchant);
export const storedRefreshToken = () => nativeStorage.get(REFRESH_KEYS.merchant);

export const rememberReturnPath = (path: string) => tabStore.set(RETURN_TO_KEY, path);

/**
 * The page to open after signing in: the requested one, or else the one where the session ended. Returned only once.
 */
export function takeReturnPath(): string | null {
  const requestedPath = tabStore.get(RETURN_TO_KEY);
  tabStore.remove(RETURN_TO_KEY);
  const storedPath = takeStoredPath('merchant');
  return requestedPath ?? storedPath;
}

const isSamePerson = (one: SessionClaims | null, other: SessionClaims | null) =>
  one !== null && other !== null && one.user_id === other.user_id && one.tenant_id === other.tenant_id;

/** Whether two access tokens belong to the same user in the same company. */
export const isSameOwner = (one: string, other: string) =>
  isSamePerson(decodeSessionClaims(one), decodeSessionClaims(other));

const personOf = ({ tenant_id, user_id }: SessionClaims) => `${tenant_id} ${user_id}`;

function claimsOf({ access }: Tokens): SessionClaims {
  const claims = decodeSessionClaims(access);
  if (!claims) throw new ExplainedError('invalid_token');
  return claims;
}

export const useAuthStore = create<AuthState>()((set, get) => ({
  ...NO_GATES,
  token: null,
  claims: null,
  account: null,
  hydrated: false,
  epoch: 0,

  hydrate() {
    const token = storedAccessToken();
    const claims = token ? decodeSessionClaims(token) : null;
    if (token && !claims) expireLogin('merchant');
    if (claims) localStore.set(PERSON_KEYS.merchant, personOf(claims));
    const account = localStore.get(CRM_ACCOUNT_KEY);
    set({ ...NO_GATES, token: claims ? token : null, claims, account, hydrated: true });
  },

  start(tokens) {
    const claims = claimsOf(tokens);
    startLogin('merchant', tokens, personOf(claims));
    const account = localStore.get(PERSON_KEYS.account) || null;
    if (account) localStore.set(CRM_ACCOUNT_KEY, account);
    set({ ...NO_GATES, token: tokens.access, claims, account, hydrated: true });
  },

  renew(tokens) {
    const claims = claimsOf(tokens);
    renewLogin('merchant', tokens);
    // Keeps the loaded permissions if the user is the same.
    set({ ...(isSamePerson(get().claims, claims) ? {} : NO_GATES), token: tokens.access, claims });
  },

  expire() {
    expireLogin('merchant');
    set({ ...NO_GATES, token: null, claims: null, hydrated: true, epoch: get().epoch + 1 });
  },

  end() {
    endLogin('merchant');
    set({ ...NO_GATES, token: null, claims: null, hydrated: true, epoch: get().epoch + 1 });
  },

  setGates(permissions, rows, functions) {
    const menuVisibility: Record<string, boolean> = {};
    const menuRoleVisibility: Record<string, boolean> = {};
    const menuPositions: Record<string, number> = {};
    for (const { menu_key, role_id, visible, position_override } of rows) {
      if (visible !== null) (role_id == null ? menuVisibility : menuRoleVisibility)[menu_key] = visible;
      if (position_override !== null) menuPositions[menu_key] = position_override;
    }
    set({
      permissions: new Set(permissions),
      menuVisibility,
      menuRoleVisibility,
      menuPositions,
      ...(functions && { functions }),
      gatesLoaded: true,
    });
  },

  hasPermission: (code) => get().permissions.has(code),

  isMenuVisible(menuKey) {
    const { menuRoleVisibility, menuVisibility } = get();
    const keys = expandMenuKeyAliases(menuKey);
    const decided = [menuRoleVisibility, menuVisibility].flatMap((rows) => keys.map((key) => rows[key]));
    return decided.find((visible) => visible !== undefined) ?? true;
  },

  hasFunctionAccess(functionKey) {
    const { functions, gatesLoaded, claims, getFunctionStatus } = get();
    if (functionKey === DUPLICATE_DETECTION_FUNCTION_KEY) return true;
    if (!gatesLoaded) return false;
    if (functionKey.startsWith('menu.') && !functions[functionKey]) return true;
    const status = getFunctionStatus(functionKey);
    return status === 'on' || (status === 'founder_only' && claims?.role === 'founder');
  },

  getFunctionStatus: (functionKey) => get().functions[functionKey]?.status || 'off',
}));

/** The signed-in user's id, for requests that look for their own records. */
export const getOwnUserId = () => useAuthStore.getState().claims?.user_id;
