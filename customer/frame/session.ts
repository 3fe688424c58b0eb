import { create } from 'zustand';
import { prefsGet } from '../../common/device/bridge';
import { localStore, nativeStorage } from '../../common/device/storage';
import { endLogin, expireLogin, renewLogin, startLogin } from '../../common/session/logins';
import { CONSUMER_LOGIN_KEY } from '../../common/session/personalKeys';
import { REFRESH_KEYS, TOKEN_KEYS } from '../../common/session/sharedKeys';
import type { Tokens } from '../../common/session/tokenRenewal';
import { clearApiCache } from './worker';

const ACCESS_TOKEN_KEY = TOKEN_KEYS.customer;
const REFRESH_TOKEN_KEY = REFRESH_KEYS.customer;

interface AuthState {
  token: string | null;
  /** Number of sessions that ended since the page was loaded. */
  epoch: number;
  /** Restores the login from storage. */
  hydrate(): void;
  rehydrateFromNative(): Promise<void>;
  /** Starts a new login. `phone` is unknown after a sign-in with a one-time code from another product. */
  start(tokens: Tokens, phone?: string): void;
  /** Replaces the tokens of the same login. */
  renew(tokens: Tokens): void;
  /** Called when the login has expired or was ended by the service. */
  expire(): void;
  /** Signs out, also after the account was deleted. */
  end(why?: 'deletion'): void;
}

export const storedAccessToken = () => nativeStorage.get(ACCESS_TOKEN_KEY);
export const getRefreshToken = () => nativeStorage.get(REFRESH_TOKEN_KEY);

/** This page's login id and the tokens issued for it; a token alone doesn't show whose it is. */
let ownLogin = localStore.get(CONSUMER_LOGIN_KEY);
const ownTokens = new Set<string>();

/** Whether a request sent with this token belongs to the current login, both on this page and in storage. */
export const isOwnToken = (token: string) =>
  ownTokens.has(token) && localStore.get(CONSUMER_LOGIN_KEY) === ownLogin;

export const useAuthStore = create<AuthState>()((set, get) => {
  const stored = storedAccessToken() || null;
  if (stored) ownTokens.add(stored);

  function adoptToken(token: string): void {
    ownLogin = localStore.get(CONSUMER_LOGIN_KEY);
    ownTokens.add(token);
    set({ token });
  }

  function clearSession(): void {
    ownTokens.clear();
    set({ token: null, epoch: get().epoch + 1 });
    clearApiCache();
  }

  return {
    token: stored,
    epoch: 0,

    hydrate() {
      const token = storedAccessToken();
      if (token) adoptToken(token);
    },

    async rehydrateFromNative() {
      const { epoch } = get();
      const kept = await prefsGet(ACCESS_TOKEN_KEY);
      // Ignores the stored copy if a login has started or ended meanwhile.
      if (kept && get().token === null && get().epoch === epoch) adoptToken(kept);
    },

    start(tokens, phone) {
      if (get().token) clearSession();
      startLogin('customer', tokens, phone);
      adoptToken(tokens.access);
    },

    renew(tokens) {
      // Without a refresh token the tokens were renewed, and stored, by another tab.
      if (tokens.refresh) {
        renewLogin('customer', tokens);
        clearApiCache();
      }
      adoptToken(tokens.access);
    },

    expire() {
      expireLogin('customer');
      clearSession();
    },

    end(why) {
      endLogin('customer', why);
      clearSession();
    },
  };
});

export const logOut = () => useAuthStore.getState().end();

/** Restores the refresh token from the phone's native storage if the web view has lost it. */
export async function restoreTokensFromNative(): Promise<void> {
  const { epoch } = useAuthStore.getState();
  const kept = await prefsGet(REFRESH_TOKEN_KEY);
  if (kept && !getRefreshToken() && useAuthStore.getState().epoch === epoch) {
    nativeStorage.set(REFRESH_TOKEN_KEY, kept);
  }
}

/** Registers a clean-up of data that belongs to the signed-in consumer. */
export function onSessionEnd(forget: () => void): void {
  useAuthStore.subscribe((now, before) => {
    if (now.epoch !== before.epoch) forget();
  });
}
