import type { ReactNode } from 'react';
import { Navigate, useLocation } from 'react-router';
import { loginPath } from '../../common/session/logins';
import { isOpenedByCurrentUser } from '../../common/session/persistedPages';
import { useAuthStore } from './session';

export function RequireAuth({ children }: { children: ReactNode }) {
  const token = useAuthStore((state) => state.token);
  const epoch = useAuthStore((state) => state.epoch);
  const from = useLocation();
  if (token) return children;
  return <Navigate to={loginPath()} replace state={isOpenedByCurrentUser(epoch) ? { from } : null} />;
}
