import { type ReactNode, useEffect, useRef } from 'react';
import { Navigate, useLocation, useNavigate } from 'react-router';
import { ownPath } from '../../common/links';
import { loginPath, signingOut } from '../../common/signingOut';
import { takeReturnPath, useSession } from './session';

interface GuardProps {
  children: ReactNode;
}

export function RequireAuth({ children }: GuardProps) {
  const token = useSession((session) => session.token);
  const { pathname, search } = useLocation();
  if (token) return children;
  // Whoever signs out leaves no page behind for the next person.
  const state = signingOut.active ? null : { from: pathname + search };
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
