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
import { isNativePlatform } from '../../common/bridge';
import { START_PAGE_LOGOUT } from '../../common/handoff';
import { signingOut } from '../../common/signingOut';
import {
  accountLogin,
  getLinkSuggestions,
  type LinkSuggestions,
  type LoginResult,
  logoutRequest,
  verifyMfaLogin,
} from './accountRecord';
import { ApiError } from './client';
import { accountPush } from './push';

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
  /** Fails when the service could not end the login; the person is then still signed in. */
  logout(): Promise<void>;
}

const AuthContext = createContext<Auth | null>(null);

export function useAuth(): Auth {
  const auth = useContext(AuthContext);
  if (!auth) throw new Error('useAuth must be used within AuthProvider');
  return auth;
}

const isUnauthorized = (error: unknown) => error instanceof ApiError && error.status === 401;

/** The login is a cookie that no script can read, so only the service knows who is signed in. */
async function checkSession(): Promise<Session> {
  try {
    return { status: 'authenticated', suggestions: await getLinkSuggestions() };
  } catch (error) {
    if (isUnauthorized(error)) return { status: 'anonymous', suggestions: null };
    console.warn('[AuthContext] initial auth check failed; resolving to error state:', error);
    return { status: 'error', suggestions: null };
  }
}

export function AuthProvider({ children }: { children: ReactNode }) {
  const [session, setSession] = useState<Session>({ status: 'loading', suggestions: null });
  /** Sign-outs so far. A check that began before one must not bring the person back. */
  const signOuts = useRef(0);

  const refresh = useCallback(async () => {
    const begun = signOuts.current;
    const found = await checkSession();
    if (signOuts.current !== begun) return;
    // Without an answer the person is still who they were; what is typed or shown only once must not go.
    setSession((known) => (found.status === 'error' && known.suggestions ? known : found));
    if (found.status === 'authenticated') void accountPush.renew();
  }, []);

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

  const logout = useCallback(async () => {
    await logoutRequest().catch((error: unknown) => {
      // The login had ended already, by a new password or from another device.
      if (!isUnauthorized(error)) throw error;
    });
    signOuts.current += 1;
    if (isNativePlatform()) {
      signingOut.begin();
      window.location.replace(START_PAGE_LOGOUT);
    }
    setSession({ status: 'anonymous', suggestions: null });
  }, []);

  useEffect(() => {
    void refresh();
  }, [refresh]);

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
