import { create } from 'zustand';
import { prefsGet } from '../../common/bridge';
import {
  type ConsumerLogin,
  endConsumerSession,
  loseConsumerLogin,
  renewConsumerLogin,
  startConsumerSession,
} from '../../common/consumerSession';
import { REFRESH_KEYS, TOKEN_KEYS } from '../../common/sharedKeys';
import { signingOut } from '../../common/signingOut';
import { nativeStorage } from '../../common/storage';
import { clearApiCache } from './worker';

const ACCESS_TOKEN_KEY = TOKEN_KEYS.customer;
const REFRESH_TOKEN_KEY = REFRESH_KEYS.customer;

interface AuthState {
  token: string | null;
  /** Counts the sessions that ended on this page. */
  epoch: number;
  hydrateFromStorage(): void;
  rehydrateFromNative(): Promise<void>;
  /** Signs out and forgets the consumer. */
  clearSession(): void;
}

export const storedAccessToken = () => nativeStorage.get(ACCESS_TOKEN_KEY);
export const getRefreshToken = () => nativeStorage.get(REFRESH_TOKEN_KEY);

/** The tokens of this page's session so far. They say nothing themselves of whose they are. */
const ownTokens = new Set<string>();

/** Whether a request that went out with this token belongs to the session that runs now. */
export const isOwnToken = (token: string) => ownTokens.has(token);

export const useAuthStore = create<AuthState>()((_, get) => {
  const stored = storedAccessToken() || null;
  if (stored) ownTokens.add(stored);
  return {
    token: stored,
    epoch: 0,

    hydrateFromStorage() {
      const token = storedAccessToken();
      if (token) workOnWith(token);
    },

    async rehydrateFromNative() {
      const { epoch } = get();
      const kept = await prefsGet(ACCESS_TOKEN_KEY);
      // An old copy never replaces a fresh login, nor brings back one that has ended meanwhile.
      if (kept && get().token === null && get().epoch === epoch) workOnWith(kept);
    },

    clearSession() {
      endConsumerSession();
      endOnThisPage();
    },
  };
});

function workOnWith(token: string): void {
  ownTokens.add(token);
  useAuthStore.setState({ token });
}

function endOnThisPage(): void {
  ownTokens.clear();
  useAuthStore.setState(({ epoch }) => ({ token: null, epoch: epoch + 1 }));
  clearApiCache();
}

/** Copies a refresh token back that only the phone's durable store still has. */
export async function restoreTokensFromNative(): Promise<void> {
  const { epoch } = useAuthStore.getState();
  const kept = await prefsGet(REFRESH_TOKEN_KEY);
  if (kept && !getRefreshToken() && useAuthStore.getState().epoch === epoch) {
    nativeStorage.set(REFRESH_TOKEN_KEY, kept);
  }
}

export function startSession(login: ConsumerLogin): void {
  if (useAuthStore.getState().token) endOnThisPage();
  signingOut.end();
  startConsumerSession(login);
  workOnWith(login.access_token);
}

/** Works on with renewed tokens. */
export function renewSession(login: ConsumerLogin): void {
  renewConsumerLogin(login);
  workOnWith(login.access_token);
  clearApiCache();
}

/** The service takes the login no more; the consumer did not ask to leave. */
export function loseSession(): void {
  loseConsumerLogin();
  endOnThisPage();
}

/** For everything on the page that belongs to one person. */
export function whenSessionEnds(forget: () => void): void {
  useAuthStore.subscribe((now, before) => {
    if (now.epoch !== before.epoch) forget();
  });
}

/**
 * Signing in, out and renewing in one tab holds for all of them. Signing in removes the last token before it stores
 * the new one, so that this page forgets one consumer before it works for the next.
 */
export function followOtherTabs(): () => void {
  const follow = ({ key, newValue }: StorageEvent) => {
    // No key: all storage was emptied.
    if (key !== null && key !== ACCESS_TOKEN_KEY) return;
    if (newValue) workOnWith(newValue);
    else endOnThisPage();
  };
  window.addEventListener('storage', follow);
  return () => window.removeEventListener('storage', follow);
}
