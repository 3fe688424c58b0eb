/*
 * Frames the signed-in pages with sidebar and header, and runs the work that must go on while
 * pages change: loading the function gates, push and live messages. The drawer state and the
 * unread count are held here because sidebar and header both need them. The current path decides
 * the title and the gate, and a closed gate puts NotReleased in place of the routed page.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { Outlet, useLocation } from 'react-router';
import { localStore } from '../../common/device/storage';
import { Boundary } from '../../common/loading/Boundary';
import { PERSON_KEYS } from '../../common/session/personalKeys';
import { LAST_ROUTE_KEYS } from '../../common/session/sharedKeys';
import { notificationKeys } from '../api/notifications';
import { orderKeys } from '../api/orders';
import { CONNECTION_RESTORED } from '../shared/liveChannel';
import { PageLoader } from '../shared/PageLoader';
import { useMe } from '../shared/useMe';
import { useRealtimeMessages } from '../shared/useRealtimeMessages';
import { isFunctionClosed, useFunctionGatesStore } from './functionGates';
import { HeaderBar } from './HeaderBar';
import { NotReleased } from './NotReleased';
import { functionCodeForPath, pageTitleForPath } from './navigation';
import { OfflineNote } from './OfflineNote';
import classes from './PortalLayout.module.css';
import { Sidebar } from './Sidebar';
import { useDrawer } from './useDrawer';
import { usePortalPush } from './usePortalPush';
import { useScrollToTop } from './useScrollToTop';
import { useSidebarCollapsed } from './useSidebarCollapsed';
import { useUnreadCount } from './useUnreadCount';

/** Layout of all signed-in pages. */
export function PortalLayout() {
  const { pathname } = useLocation();
  const [collapsed, toggleCollapsed] = useSidebarCollapsed();
  const drawer = useDrawer();
  const unread = useUnreadCount();
  // Subscribes to the whole store, so the layout renders again when the gates arrive. Until then
  // no function is listed and pages count as open.
  const gates = useFunctionGatesStore();
  const content = useScrollToTop();
  const queryClient = useQueryClient();
  const phone = useMe().data?.phone;
  useLiveNews();
  usePortalPush();

  // Runs on mount. The void matters, since React would take a returned promise for a cleanup
  // function.
  useEffect(() => void useFunctionGatesStore.getState().load(), []);
  useEffect(() => {
    document.title = `${pageTitleForPath(pathname)} — Brimvale`;
  }, [pathname]);

  // Skipped until the phone is known, so that a missing profile doesn't overwrite the stored
  // value.
  useEffect(() => {
    if (phone) localStore.set(PERSON_KEYS.customer, phone);
  }, [phone]);

  // An open drawer shows titles even if the sidebar is collapsed: collapsed and opened together
  // give false.
  const narrow = collapsed && !drawer.opened;
  return (
    <div className={classes.frame} data-narrow={narrow || undefined}>
      <Sidebar narrow={narrow} onToggleNarrow={toggleCollapsed} drawer={drawer} unread={unread} />
      <div inert={drawer.opened}>
        <HeaderBar onToggleDrawer={drawer.toggle} unread={unread} />
        <main ref={content} tabIndex={-1} className={classes.content}>
          <OfflineNote />
          <Boundary
            isPage
            lastRouteKey={LAST_ROUTE_KEYS.customer}
            // Removes the broken page's cached data, which may have caused the error; the layout's queries are active.
            onRetry={() => queryClient.removeQueries({ type: 'inactive' })}
            waiting={<PageLoader />}
          >
            {isFunctionClosed(gates, functionCodeForPath(pathname)) ? <NotReleased /> : <Outlet />}
          </Boundary>
        </main>
      </div>
    </div>
  );
}

/** Refreshes badge and list on a new notification, and the orders if it concerns one. */
function useLiveNews(): void {
  const queryClient = useQueryClient();
  useRealtimeMessages(({ event, kind }) => {
    // Messages may have been missed during the interruption, so all queries are invalidated, not
    // just those named below.
    if (event === CONNECTION_RESTORED) void queryClient.invalidateQueries();
    if (event !== 'notification') return;
    // A message without a kind gives an empty list and refreshes the notifications alone.
    const aboutOrder = kind?.startsWith('order')
      ? [orderKeys.lists, orderKeys.details, orderKeys.summary]
      : [];
    for (const queryKey of [notificationKeys.all, ...aboutOrder]) {
      void queryClient.invalidateQueries({ queryKey });
    }
  });
}
