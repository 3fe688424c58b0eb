import { useDisclosure } from '@mantine/hooks';
import { useQueryClient } from '@tanstack/react-query';
import type { UIEvent } from 'react';
import { Outlet } from 'react-router';
import { Boundary } from '../../common/loading/Boundary';
import { PageLoader } from '../../common/office/PageLoader';
import { usePageScrollAndFocus } from '../../common/office/usePageScrollAndFocus';
import { useRefetchAtMidnight } from '../../common/office/useRefetchAtMidnight';
import { GatesFailed } from '../frame/Gates';
import { LAST_ROUTE_KEY, useAuthStore } from '../frame/session';
import classes from './AppLayout.module.css';
import { GateStatus } from './GateStatus';
import { HeaderBar } from './header/HeaderBar';
import { Sidebar } from './sidebar/Sidebar';
import { useGatesLoader } from './useGatesLoader';
import { AnnouncementBanner } from './widgets/AnnouncementBanner';

/** The layout of all signed-in pages. */
export function AppLayout() {
  const signedIn = useAuthStore((state) => state.token !== null);
  const queryClient = useQueryClient();
  const gates = useGatesLoader(signedIn);
  useRefetchAtMidnight();
  const [menuOpened, mobileMenu] = useDisclosure();
  const { content, saveScrollPosition } = usePageScrollAndFocus();

  function handleScroll({ target, currentTarget }: UIEvent<HTMLElement>) {
    if (target !== currentTarget) return;
    saveScrollPosition(currentTarget.scrollTop);
    // Shows a line below the header when the page is scrolled.
    currentTarget.toggleAttribute('data-scrolled', currentTarget.scrollTop > 0);
  }

  return (
    <div className={classes.root}>
      <Sidebar mobileOpened={menuOpened} onMobileClose={mobileMenu.close} />
      <div className={classes.column}>
        <HeaderBar mobileOpened={menuOpened} onMobileToggle={mobileMenu.toggle} />
        <div className={classes.notices}>
          <AnnouncementBanner />
          <GateStatus {...gates} />
        </div>
        <main ref={content} className={classes.content} tabIndex={-1} onScroll={handleScroll}>
          <Boundary
            isPage
            lastRouteKey={LAST_ROUTE_KEY}
            onRetry={() => void queryClient.resetQueries()}
            waiting={<PageLoader />}
          >
            <GatesFailed value={gates.error !== null}>
              <Outlet />
            </GatesFailed>
          </Boundary>
        </main>
      </div>
    </div>
  );
}
