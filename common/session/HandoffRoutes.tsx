import { useEffect, useRef, useState } from 'react';
import { Navigate, useLocation, useSearchParams } from 'react-router';
import { sameOriginPath } from '../addresses/links';
import { localStore } from '../device/storage';
import { START_PAGE_LOGOUT, START_PAGE_SWITCH } from './handoff';
import { hasSignedOut } from './logins';

/** `/index.html`: with a one-time code redirects to the page that redeems it, else to the last page. */
export function IndexRedirect({ lastRouteKey }: { lastRouteKey: string }) {
  const [query] = useSearchParams();
  const code = query.get('code');
  const target = code
    ? `/sso/consume?code=${encodeURIComponent(code)}`
    : sameOriginPath(localStore.get(lastRouteKey));
  return <Navigate to={target} replace />;
}

/** The login route inside the phone app, where the sign-in is on the start page. */
export function ReturnToShell() {
  const leaving = useRef(false);
  useEffect(() => {
    if (leaving.current) return;
    leaving.current = true;
    const loggedOut = hasSignedOut() || new URLSearchParams(window.location.search).get('logout') === '1';
    window.location.replace(loggedOut ? START_PAGE_LOGOUT : START_PAGE_SWITCH);
  }, []);
  return null;
}

interface LastRouteTrackerProps {
  storageKey: string;
  untracked: readonly string[];
  store(key: string, value: string): void;
}

export function LastRouteTracker({ storageKey, untracked, store }: LastRouteTrackerProps) {
  const { pathname, search } = useLocation();
  useEffect(() => {
    if (!untracked.includes(pathname)) store(storageKey, pathname + search);
  }, [pathname, search, storageKey, untracked, store]);
  return null;
}

/**
 * Redeems a one-time code exactly once, also if the page's effects run again: they then await the request that is
 * already running. Returns the failure, if any.
 */
export function useRedemption<Answer>(
  code: string | null,
  redeem: (code: string) => Promise<Answer>,
  onRedeemed: (answer: Answer) => void,
): unknown {
  const attempt = useRef<Promise<Answer> | null>(null);
  const [failure, setFailure] = useState<unknown>(null);
  const done = useRef(onRedeemed);
  done.current = onRedeemed;

  useEffect(() => {
    if (!code) return;
    let shown = true;
    attempt.current ??= redeem(code);
    attempt.current
      .then((answer) => {
        if (shown) done.current(answer);
      })
      .catch((error: unknown) => {
        if (shown) setFailure(error ?? new Error());
      });
    return () => {
      shown = false;
    };
  }, [code, redeem]);

  return failure;
}
