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
import { keepsAnything, localStore } from '../../common/device/storage';
import { showsAccount } from '../../common/session/accountFetch';
import { keepWhileHidden } from '../../common/session/leftPage';
import { endAllLogins } from '../../common/session/logins';
import { followOtherTabs, openForSomebodyElse } from '../../common/session/otherTabs';
import { isLogoutOwed } from '../../common/session/owed';
import { PERSON_KEYS } from '../../common/session/personalKeys';
import {
  accountLogin,
  getLinkSuggestions,
  type LinkSuggestions,
  type LoginResult,
  verifyMfaLogin,
} from './accountRecord';
import { isUnauthorized, whenLoginIsInDoubt } from './client';
import { accountPush } from './push';
import { APP_BASE_PATH } from './worker';

type Session =
  | { status: 'loading' | 'anonymous' | 'error'; suggestions: null }
  | { status: 'authenticated'; suggestions: LinkSuggestions };

interface Auth {
  status: Session['status'];
  suggestions: LinkSuggestions | null;
  /** Null while nobody is signed in or the service does not say. */
  emailVerified: boolean | null;
  mustChangePassword: boolean | null;
  email: string | null;
  /** Asks the service again who is signed in, and with which products; never fails. */
  refresh(): Promise<void>;
  login(email: string, password: string): Promise<LoginResult>;
  completeMfaLogin(preToken: string, code: string): Promise<void>;
  /** Ends every program's login on this device, whether or not the service can be reached. */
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

/** The login is a cookie that no script can read, so only the service knows who is signed in. */
async function checkSession(attempts = 2): Promise<Session> {
  try {
    return { status: 'authenticated', suggestions: await getLinkSuggestions() };
  } catch (error) {
    if (isUnauthorized(error) || isLogoutOwed()) return ANONYMOUS;
    // Nothing shows without the answer, and most often the line is back at once.
    if (attempts > 1 && error instanceof TypeError) return checkSession(attempts - 1);
    console.warn('[AuthContext] initial auth check failed; resolving to error state:', error);
    return { status: 'error', suggestions: null };
  }
}

/** The account whose pages are open. Other tabs may sign somebody else in, and the cookie is then theirs. */
let shown: string | null = null;
showsAccount(() => shown);

export function AuthProvider({ children }: { children: ReactNode }) {
  const [session, setSession] = useState<Session>({ status: 'loading', suggestions: null });
  /** Sign-outs so far. A check that began before one must not bring the person back. */
  const signOuts = useRef(0);

  const check = useCallback(async (isNews: boolean, isAsked = false) => {
    const begun = signOuts.current;
    const found = await checkSession();
    const next = found.suggestions && String(found.suggestions.account_id);
    if (signOuts.current !== begun) return;
    // Without an answer everybody is still who they were; what is typed or shown only once must not go.
    if (found.status === 'error' && (shown !== null || !isAsked)) return;
    if (shown !== null && next !== null && next !== shown) return openForSomebodyElse(APP_BASE_PATH);
    shown = next;
    setPerson(next ?? '');
    setSession((known) => (isNews || !isSamePerson(known, found) ? found : known));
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

  /** The route guards lead on. */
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
    const lookAgain = (isNews: boolean) => {
      const noted = localStore.get(PERSON_KEYS.account);
      if (shown === null || noted === shown || noted === '' || !keepsAnything()) void check(isNews);
      // Nobody sees the page of the one before until the service answers.
      else if (noted === null) leave();
      else openForSomebodyElse(APP_BASE_PATH);
    };
    // Somebody is in the middle of something: the page stays as it is, unless somebody else or nobody is signed in by now.
    whenLoginIsInDoubt(() => lookAgain(false));
    keepWhileHidden('account');
    // A mail's link may have proved or changed the address in another tab.
    return followOtherTabs(PERSON_KEYS.account, () => lookAgain(true));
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
