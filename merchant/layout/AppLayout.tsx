import { Suspense } from 'react';
import { Outlet } from 'react-router';
import { useAuthStore } from '../frame/session';
import { useGatesLoader } from '../frame/useGatesLoader';
import { PageLoader } from '../shared/PageLoader';

export function AppLayout() {
  const token = useAuthStore((state) => state.token);
  useGatesLoader(token !== null);
  return (
    <main>
      <Suspense fallback={<PageLoader />}>
        <Outlet />
      </Suspense>
    </main>
  );
}
