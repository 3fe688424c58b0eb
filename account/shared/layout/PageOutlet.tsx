import { Center, Loader } from '@mantine/core';
import { Outlet } from 'react-router';
import { Boundary } from '../../../common/loading/Boundary';

/** The page inside a layout, with its own loader and error boundary, so that the layout stays visible. */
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
