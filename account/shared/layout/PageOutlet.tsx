import { Center, Loader } from '@mantine/core';
import { Suspense } from 'react';
import { Outlet } from 'react-router';
import { PageBoundary } from '../../../common/PageBoundary';

/** The page inside a layout. While it loads, and when it fails, the layout stays. */
export function PageOutlet() {
  return (
    <PageBoundary>
      <Suspense
        fallback={
          <Center mih="60vh">
            <Loader />
          </Center>
        }
      >
        <Outlet />
      </Suspense>
    </PageBoundary>
  );
}
