import { Center, Loader } from '@mantine/core';
import type { ReactNode } from 'react';
import { Navigate, useLocation } from 'react-router';
import { loginPath } from '../../common/session/logins';
import { isOpenedByCurrentUser } from '../../common/session/persistedPages';
import { useAuthStore } from './session';

export function RequireAuth({ children }: { children: ReactNode }) {
  const { hydrated, token, epoch } = useAuthStore();
  const { pathname } = useLocation();
  if (!hydrated) {
    return (
      <Center h="100dvh">
        <Loader />
      </Center>
    );
  }
  if (token) return children;
  return (
    <Navigate to={loginPath()} replace state={isOpenedByCurrentUser(epoch) ? { from: pathname } : null} />
  );
}
