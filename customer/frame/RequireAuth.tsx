import type { ReactNode } from 'react';
import { Navigate, useLocation } from 'react-router';
import { isAskedFor } from '../../common/session/leftPage';
import { loginPath } from '../../common/session/logins';
import { useAuthStore } from './session';

export function RequireAuth({ children }: { children: ReactNode }) {
  const token = useAuthStore((state) => state.token);
  const epoch = useAuthStore((state) => state.epoch);
  const from = useLocation();
  if (token) return children;
  return <Navigate to={loginPath()} replace state={isAskedFor(epoch) ? { from } : null} />;
}
