import { useDisclosure } from '@mantine/hooks';
import { Suspense, type UIEvent, useLayoutEffect, useRef } from 'react';
import { Outlet, useLocation, useNavigationType } from 'react-router';
import { useAuthStore } from '../frame/session';
import { useGatesLoader } from '../frame/useGatesLoader';
import { PageLoader } from '../shared/PageLoader';
import classes from './AppLayout.module.css';
import { GateStatus } from './GateStatus';
import { HeaderBar } from './header/HeaderBar';
import { Sidebar } from './sidebar/Sidebar';
import { AnnouncementBanner } from './widgets/AnnouncementBanner';

/** What surrounds every signed-in page. */
export function AppLayout() {
  const signedIn = useAuthStore((state) => state.token !== null);
  const gates = useGatesLoader(signedIn);
  const [menuOpened, menu] = useDisclosure();
  const content = useNewPageAtTop();

  return (
    <div className={classes.root}>
      <Sidebar mobileOpened={menuOpened} onMobileClose={menu.close} />
      <div className={classes.column}>
        <HeaderBar mobileOpened={menuOpened} onMobileToggle={menu.toggle} />
        <div className={classes.notices}>
          <AnnouncementBanner />
          <GateStatus {...gates} />
        </div>
        <main ref={content} className={classes.content} tabIndex={-1} onScroll={markScrolled}>
          <Suspense fallback={<PageLoader />}>
            <Outlet />
          </Suspense>
        </main>
      </div>
    </div>
  );
}

/** A line parts the header from a page that has moved under it. */
function markScrolled({ target, currentTarget }: UIEvent<HTMLElement>) {
  if (target === currentTarget) currentTarget.toggleAttribute('data-scrolled', currentTarget.scrollTop > 0);
}

/**
 * Everything that is gone to starts at its top, and a new page has the keyboard, which would otherwise stay with a
 * link that is gone. A page that only rewrites its own address, as filters do, stays where it is.
 */
function useNewPageAtTop() {
  const content = useRef<HTMLElement>(null);
  const location = useLocation();
  const isRewritten = useNavigationType() === 'REPLACE';
  const shown = useRef(location);

  useLayoutEffect(() => {
    const isNewPage = shown.current.pathname !== location.pathname;
    const isSame = shown.current === location || (isRewritten && !isNewPage);
    shown.current = location;
    if (isSame) return;
    content.current?.scrollTo(0, 0);
    const isTyping = document.activeElement?.matches('input, textarea');
    if (isNewPage && !isTyping) content.current?.focus({ preventScroll: true });
  }, [location, isRewritten]);

  return content;
}
