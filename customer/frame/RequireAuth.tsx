import type { ReactNode } from 'react';
import { Navigate, useLocation } from 'react-router';
import { loginPath, signingOut } from '../../common/signingOut';
import { useAuthStore } from './session';

export function RequireAuth({ children }: { children: ReactNode }) {
  const token = useAuthStore((state) => state.token);
  const from = useLocation();
  if (token) return children;
  // Whoever signs out leaves no page behind for the next person.
  return <Navigate to={loginPath()} replace state={signingOut.active ? null : { from }} />;
}
