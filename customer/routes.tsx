/*
 * Maps the customer portal's addresses to lazily loaded pages. LastRouteTracker sits beside the
 * routes, and Boundary around them shows PageLoader while a page's code is loading. Sign-in
 * addresses stand outside RequireAuth; the portal's own pages are nested within it and share
 * PortalLayout. An unknown address ends at the dashboard.
 */
import { Navigate, Route, Routes } from 'react-router';
import { isNativePlatform } from '../common/device/bridge';
import { nativeStorage } from '../common/device/storage';
import { Boundary } from '../common/loading/Boundary';
import { lazyWithRetry } from '../common/loading/lazyWithRetry';
import { IndexRedirect, LastRouteTracker, ReturnToShell } from '../common/session/HandoffRoutes';
import { LAST_ROUTE_KEYS } from '../common/session/sharedKeys';
import { RequireAuth } from './frame/RequireAuth';
import { PortalLayout } from './layout/PortalLayout';
import { PageLoader } from './shared/PageLoader';

type OfflinePages = typeof import('./offlinePages');
/**
 * Takes one named export out of the shared `offlinePages` module. Pages made this way import the
 * same module, so loading one brings in the code of the others. `keyof` turns a misspelt page name
 * into a type error.
 */
const offlinePage = (name: keyof OfflinePages) => lazyWithRetry(() => import('./offlinePages'), name);

const LoginPage = offlinePage('LoginPage');
const SsoConsumePage = lazyWithRetry(() => import('./pages/sign-in/SsoConsumePage'));
const DashboardPage = offlinePage('DashboardPage');
const OrdersPage = offlinePage('OrdersPage');
const OrderDetailPage = offlinePage('OrderDetailPage');
const ThreadsPage = offlinePage('ThreadsPage');
const ThreadPage = offlinePage('ThreadPage');
const CompanyPage = lazyWithRetry(() => import('./pages/companies/CompanyPage'));
const NotificationsPage = offlinePage('NotificationsPage');
const AccountPage = lazyWithRetry(() => import('./pages/account/AccountPage'));
const ProfilePage = lazyWithRetry(() => import('./pages/account/profile/ProfilePage'));
const FunctionControllerPage = lazyWithRetry(
  () => import('./pages/function-controller/FunctionControllerPage'),
);

/**
 * The tracker, the boundary and the index redirect have to get the same key, or the redirect would
 * look for a route where none was stored.
 */
const LAST_ROUTE_KEY = LAST_ROUTE_KEYS.customer;
/**
 * The routes outside RequireAuth, apart from the catch-all. Keep the list in step with the routes
 * below.
 */
const UNTRACKED = ['/index.html', '/login', '/sso/consume'];

/**
 * The parent route without a path adds nothing to the address but wraps its children, so a page
 * that needs a signed-in consumer belongs inside it. On a native platform `/login` renders
 * ReturnToShell instead of the form. The catch-all uses `replace`, so that the back button doesn't
 * lead to the unknown address again.
 */
export function AppRoutes() {
  return (
    <>
      <LastRouteTracker storageKey={LAST_ROUTE_KEY} untracked={UNTRACKED} store={nativeStorage.set} />
      <Boundary isPage lastRouteKey={LAST_ROUTE_KEY} waiting={<PageLoader />}>
        <Routes>
          <Route path="/index.html" element={<IndexRedirect lastRouteKey={LAST_ROUTE_KEY} />} />
          <Route path="/login" element={isNativePlatform() ? <ReturnToShell /> : <LoginPage />} />
          <Route path="/sso/consume" element={<SsoConsumePage />} />
          <Route
            element={
              <RequireAuth>
                <PortalLayout />
              </RequireAuth>
            }
          >
            <Route path="/" element={<DashboardPage />} />
            <Route path="/orders" element={<OrdersPage />} />
            <Route path="/orders/:id" element={<OrderDetailPage />} />
            <Route path="/threads" element={<ThreadsPage />} />
            <Route path="/threads/:id" element={<ThreadPage />} />
            <Route path="/companies/:tenantId" element={<CompanyPage />} />
            <Route path="/notifications" element={<NotificationsPage />} />
            <Route path="/account" element={<AccountPage />} />
            <Route path="/account/profile" element={<ProfilePage />} />
            <Route path="/function-controller" element={<FunctionControllerPage />} />
          </Route>
          <Route path="*" element={<Navigate to="/" replace />} />
        </Routes>
      </Boundary>
    </>
  );
}
