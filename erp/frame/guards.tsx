import { type ReactNode, useEffect, useRef } from 'react';
import { Navigate, useLocation, useNavigate } from 'react-router';
import { sameOriginPath } from '../../common/addresses/links';
import { loginPath } from '../../common/session/logins';
import { isOpenedByCurrentUser } from '../../common/session/persistedPages';
import { takeReturnPath, useSession } from './session';

interface GuardProps {
  children: ReactNode;
}

export function RequireAuth({ children }: GuardProps) {
  const token = useSession((session) => session.token);
  const epoch = useSession((session) => session.epoch);
  const { pathname, search } = useLocation();
  if (token) return children;
  const state = isOpenedByCurrentUser(epoch) ? { from: pathname + search } : null;
  return <Navigate to={loginPath('/auth')} replace state={state} />;
}

/** Redirects users who don't belong to a business. */
export function RequireTenant({ children }: GuardProps) {
  const schema = useSession((session) => session.schema);
  return schema ? children : <Navigate to="/no-business" replace />;
}

/** Wraps the sign-in page: after the login, redirects to the page that the user had requested. */
export function RedirectIfSignedIn({ children }: GuardProps) {
  const token = useSession((session) => session.token);
  return token ? <RedirectAfterSignIn /> : children;
}

function RedirectAfterSignIn() {
  const navigate = useNavigate();
  const hasLeft = useRef(false);
  useEffect(() => {
    if (hasLeft.current) return;
    hasLeft.current = true;
    navigate(sameOriginPath(takeReturnPath()), { replace: true });
  }, [navigate]);
  return null;
}
