import type { ReactNode } from 'react';
import { Navigate, useLocation } from 'react-router';
import { loginPath } from '../../common/session/logins';
import { useAuthStore } from './session';

export function RequireAuth({ children }: { children: ReactNode }) {
  const token = useAuthStore((state) => state.token);
  const isNew = useAuthStore((state) => state.epoch === 0);
  const from = useLocation();
  if (token) return children;
  // Whoever was signed in here leaves no page behind for the next person.
  return <Navigate to={loginPath()} replace state={isNew ? { from } : null} />;
}
