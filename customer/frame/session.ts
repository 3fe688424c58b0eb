import { create } from 'zustand';
import { prefsGet } from '../../common/device/bridge';
import { localStore, nativeStorage } from '../../common/device/storage';
import { endLogin, loseLogin, renewLogin, startLogin } from '../../common/session/logins';
import { CONSUMER_LOGIN_KEY } from '../../common/session/personalKeys';
import { REFRESH_KEYS, TOKEN_KEYS } from '../../common/session/sharedKeys';
import type { Tokens } from '../../common/session/tokenRenewal';
import { clearApiCache } from './worker';

const ACCESS_TOKEN_KEY = TOKEN_KEYS.customer;
const REFRESH_TOKEN_KEY = REFRESH_KEYS.customer;

interface AuthState {
  token: string | null;
  /** Counts the sessions that ended on this page. */
  epoch: number;
  /** Takes over the login that storage has. */
  hydrate(): void;
  rehydrateFromNative(): Promise<void>;
  /** Somebody has signed in; after a hand-off nobody knows the number yet. */
  start(tokens: Tokens, phone?: string): void;
  /** New tokens of the same login. */
  renew(tokens: Tokens): void;
  /** The service takes the login no more; the consumer did not ask to leave. */
  lose(): void;
  /** The consumer signs out, or has deleted the account. */
  end(why?: 'deletion'): void;
}

export const storedAccessToken = () => nativeStorage.get(ACCESS_TOKEN_KEY);
export const getRefreshToken = () => nativeStorage.get(REFRESH_TOKEN_KEY);

/** The login of this page and its tokens so far, which say nothing themselves of whose they are. */
let ownLogin = localStore.get(CONSUMER_LOGIN_KEY);
const ownTokens = new Set<string>();

/** Whether a request that went out with this token belongs to the login that runs now, here and in storage. */
export const isOwnToken = (token: string) =>
  ownTokens.has(token) && localStore.get(CONSUMER_LOGIN_KEY) === ownLogin;

export const useAuthStore = create<AuthState>()((set, get) => {
  const stored = storedAccessToken() || null;
  if (stored) ownTokens.add(stored);

  function workOnWith(token: string): void {
    ownLogin = localStore.get(CONSUMER_LOGIN_KEY);
    ownTokens.add(token);
    set({ token });
  }

  function forget(): void {
    ownTokens.clear();
    set({ token: null, epoch: get().epoch + 1 });
    clearApiCache();
  }

  return {
    token: stored,
    epoch: 0,

    hydrate() {
      const token = storedAccessToken();
      if (token) workOnWith(token);
    },

    async rehydrateFromNative() {
      const { epoch } = get();
      const kept = await prefsGet(ACCESS_TOKEN_KEY);
      // An old copy never replaces a fresh login, nor brings back one that has ended meanwhile.
      if (kept && get().token === null && get().epoch === epoch) workOnWith(kept);
    },

    start(tokens, phone) {
      if (get().token) forget();
      startLogin('customer', tokens, phone);
      workOnWith(tokens.access);
    },

    renew(tokens) {
      // Without a refresh token it is another tab that has renewed them.
      if (tokens.refresh) {
        renewLogin('customer', tokens);
        clearApiCache();
      }
      workOnWith(tokens.access);
    },

    lose() {
      loseLogin('customer');
      forget();
    },

    end(why) {
      endLogin('customer', why);
      forget();
    },
  };
});

export const logOut = () => useAuthStore.getState().end();

/** Copies a refresh token back that only the phone's durable store still has. */
export async function restoreTokensFromNative(): Promise<void> {
  const { epoch } = useAuthStore.getState();
  const kept = await prefsGet(REFRESH_TOKEN_KEY);
  if (kept && !getRefreshToken() && useAuthStore.getState().epoch === epoch) {
    nativeStorage.set(REFRESH_TOKEN_KEY, kept);
  }
}

/** For everything on the page that belongs to one person. */
export function whenSessionEnds(forget: () => void): void {
  useAuthStore.subscribe((now, before) => {
    if (now.epoch !== before.epoch) forget();
  });
}
