import { Center, Loader } from '@mantine/core';
import type { ReactNode } from 'react';
import { Navigate, useLocation } from 'react-router';
import { loginPath } from '../../common/session/logins';
import { useAuthStore } from './session';

export function RequireAuth({ children }: { children: ReactNode }) {
  const { hydrated, token, epoch } = useAuthStore();
  const { pathname } = useLocation();
  if (!hydrated) {
    return (
      <Center h="100vh">
        <Loader />
      </Center>
    );
  }
  if (token) return children;
  // Whoever was signed in here leaves no page behind for the next person.
  return <Navigate to={loginPath()} replace state={epoch === 0 ? { from: pathname } : null} />;
}
