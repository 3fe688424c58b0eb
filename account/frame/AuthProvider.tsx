import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { setPerson } from '../../common/calls/owner';
import { isStorageAvailable, localStore } from '../../common/device/storage';
import { setAccountGetter } from '../../common/session/accountFetch';
import { endAllLogins } from '../../common/session/logins';
import { followOtherTabs, openForOtherUser } from '../../common/session/otherTabs';
import { isLogoutPending } from '../../common/session/pendingLogouts';
import { persistFormsWhileHidden } from '../../common/session/persistedPages';
import { PERSON_KEYS } from '../../common/session/personalKeys';
import {
  accountLogin,
  getLinkSuggestions,
  type LinkSuggestions,
  type LoginResult,
  verifyMfaLogin,
} from './accountRecord';
import { isUnauthorized, registerSessionCheck } from './client';
import { accountPush } from './push';
import { APP_BASE_PATH } from './worker';

type Session =
  | { status: 'loading' | 'anonymous' | 'error'; suggestions: null }
  | { status: 'authenticated'; suggestions: LinkSuggestions };

interface Auth {
  status: Session['status'];
  suggestions: LinkSuggestions | null;
  /** Null if signed out or not sent by the service. */
  emailVerified: boolean | null;
  mustChangePassword: boolean | null;
  email: string | null;
  /** Reloads the session and its linked products from the service; never rejects. */
  refresh(): Promise<void>;
  login(email: string, password: string): Promise<LoginResult>;
  completeMfaLogin(preToken: string, code: string): Promise<void>;
  /** Signs out of all programs on this device, also while the service can't be reached. */
  logout(): void;
}

const AuthContext = createContext<Auth | null>(null);

export function useAuth(): Auth {
  const auth = useContext(AuthContext);
  if (!auth) throw new Error('useAuth must be used within AuthProvider');
  return auth;
}

const isSamePerson = (one: Session, other: Session) =>
  one.status === other.status && one.suggestions?.account_id === other.suggestions?.account_id;

const ANONYMOUS: Session = { status: 'anonymous', suggestions: null };

/** The session is an HttpOnly cookie, so only the service knows who is signed in. */
async function checkSession(attempts = 2): Promise<Session> {
  try {
    return { status: 'authenticated', suggestions: await getLinkSuggestions() };
  } catch (error) {
    if (isUnauthorized(error) || isLogoutPending()) return ANONYMOUS;
    // No page can be shown without the response, and most network errors are over at once: one retry.
    if (attempts > 1 && error instanceof TypeError) return checkSession(attempts - 1);
    console.warn('[AuthContext] initial auth check failed; resolving to error state:', error);
    return { status: 'error', suggestions: null };
  }
}

/** The account that the page shows. The cookie may belong to another one after a sign-in in another tab. */
let shown: string | null = null;
setAccountGetter(() => shown);

export function AuthProvider({ children }: { children: ReactNode }) {
  const [session, setSession] = useState<Session>({ status: 'loading', suggestions: null });
  /** Number of sign-outs: the result of a check that began before the last one is stale. */
  const signOuts = useRef(0);

  const check = useCallback(async (alwaysRender: boolean, isRequested = false) => {
    const begun = signOuts.current;
    const found = await checkSession();
    const next = found.suggestions && String(found.suggestions.account_id);
    if (signOuts.current !== begun) return;
    // After a failed check the page stays as it is: it may hold input, or codes that are only shown once.
    if (found.status === 'error' && (shown !== null || !isRequested)) return;
    if (shown !== null && next !== null && next !== shown) return openForOtherUser(APP_BASE_PATH);
    shown = next;
    setPerson(next ?? '');
    setSession((known) => (alwaysRender || !isSamePerson(known, found) ? found : known));
    if (next !== null) void accountPush.renew();
  }, []);
  const refresh = useCallback(() => check(true, true), [check]);

  const login = useCallback(
    async (email: string, password: string) => {
      const result = await accountLogin(email, password);
      if (!result.mfa_required) await refresh();
      return result;
    },
    [refresh],
  );

  const completeMfaLogin = useCallback(
    async (preToken: string, code: string) => {
      await verifyMfaLogin(preToken, code);
      await refresh();
    },
    [refresh],
  );

  /** The route guards then redirect to the sign-in page. */
  const leave = useCallback(() => {
    signOuts.current += 1;
    shown = null;
    setPerson('');
    setSession(ANONYMOUS);
  }, []);

  const logout = useCallback(() => {
    endAllLogins();
    leave();
  }, [leave]);

  useEffect(() => {
    void refresh();
    const recheck = (alwaysRender: boolean) => {
      const noted = localStore.get(PERSON_KEYS.account);
      if (shown === null || noted === shown || noted === '' || !isStorageAvailable())
        void check(alwaysRender);
      // Hides the previous account's page at once, without waiting for the service.
      else if (noted === null) leave();
      else openForOtherUser(APP_BASE_PATH);
    };
    // The page may be in use, so it is only rendered again if the account has changed or signed out.
    registerSessionCheck(() => recheck(false));
    persistFormsWhileHidden('account');
    // A link in a mail may have verified or changed the address in another tab.
    return followOtherTabs(PERSON_KEYS.account, () => recheck(true));
  }, [refresh, check, leave]);

  const auth = useMemo<Auth>(() => {
    const { status, suggestions } = session;
    return {
      status,
      suggestions,
      emailVerified: suggestions?.email_verified ?? null,
      mustChangePassword: suggestions && suggestions.must_change_password === true,
      email: suggestions?.email ?? null,
      refresh,
      login,
      completeMfaLogin,
      logout,
    };
  }, [session, refresh, login, completeMfaLogin, logout]);

  return <AuthContext value={auth}>{children}</AuthContext>;
}
