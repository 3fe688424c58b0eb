/**
 * The pages that have to work offline: those that consumers come back to, and the login page. They are one chunk, so
 * that opening any of them caches all.
 */
export { default as DashboardPage } from './pages/dashboard/DashboardPage';
export { default as NotificationsPage } from './pages/notifications/NotificationsPage';
export { default as OrdersPage } from './pages/orders/OrdersPage';
export { default as OrderDetailPage } from './pages/orders/order-page/OrderDetailPage';
export { default as LoginPage } from './pages/sign-in/LoginPage';
export { default as ThreadsPage } from './pages/threads/ThreadsPage';
export { default as ThreadPage } from './pages/threads/thread-page/ThreadPage';
