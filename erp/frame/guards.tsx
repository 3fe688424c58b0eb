import { type ReactNode, useEffect, useRef } from 'react';
import { Navigate, useLocation, useNavigate } from 'react-router';
import { ownPath } from '../../common/addresses/links';
import { isAskedFor } from '../../common/session/leftPage';
import { loginPath } from '../../common/session/logins';
import { takeReturnPath, useSession } from './session';

interface GuardProps {
  children: ReactNode;
}

export function RequireAuth({ children }: GuardProps) {
  const token = useSession((session) => session.token);
  const epoch = useSession((session) => session.epoch);
  const { pathname, search } = useLocation();
  if (token) return children;
  const state = isAskedFor(epoch) ? { from: pathname + search } : null;
  return <Navigate to={loginPath('/auth')} replace state={state} />;
}

/** A person without a business has no books to open. */
export function RequireTenant({ children }: GuardProps) {
  const schema = useSession((session) => session.schema);
  return schema ? children : <Navigate to="/no-business" replace />;
}

/** Around the sign-in page: as soon as somebody is signed in it leads on to where they were going. */
export function RedirectIfSignedIn({ children }: GuardProps) {
  const token = useSession((session) => session.token);
  return token ? <GoOn /> : children;
}

function GoOn() {
  const navigate = useNavigate();
  const hasLeft = useRef(false);
  useEffect(() => {
    if (hasLeft.current) return;
    hasLeft.current = true;
    navigate(ownPath(takeReturnPath()), { replace: true });
  }, [navigate]);
  return null;
}
