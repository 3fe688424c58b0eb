import { useEffect, useRef, useState } from 'react';
import { Navigate, useLocation, useSearchParams } from 'react-router';
import { ownPath } from '../addresses/links';
import { localStore } from '../device/storage';
import { START_PAGE_LOGOUT, START_PAGE_SWITCH } from './handoff';
import { hasSignedOut } from './logins';

/** `/index.html`: a hand-off code goes to the page that redeems it; without one, back to the last page. */
export function IndexRedirect({ lastRouteKey }: { lastRouteKey: string }) {
  const [query] = useSearchParams();
  const code = query.get('code');
  const target = code
    ? `/sso/consume?code=${encodeURIComponent(code)}`
    : ownPath(localStore.get(lastRouteKey));
  return <Navigate to={target} replace />;
}

/** The login route inside the phone app, where only the start page signs people in. */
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
 * Redeems a one-time code once, however often the page renders or its effects run: the running redemption is
 * kept and awaited again, so that its only answer is never lost. Gives the failure, if any.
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
