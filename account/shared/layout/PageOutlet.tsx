import { Center, Loader } from '@mantine/core';
import { Outlet } from 'react-router';
import { Boundary } from '../../../common/loading/Boundary';

/** The page inside a layout. While it loads, and when it fails, the layout stays. */
export function PageOutlet() {
  return (
    <Boundary
      isPage
      waiting={
        <Center mih="60vh">
          <Loader />
        </Center>
      }
    >
      <Outlet />
    </Boundary>
  );
}
