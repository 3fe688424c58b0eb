/**
 * The pages that have to open without a line: what consumers come back to read, and where signing out leads.
 * They are loaded as one, so that having seen any of them is enough.
 */
export { default as DashboardPage } from './pages/dashboard/DashboardPage';
export { default as NotificationsPage } from './pages/notifications/NotificationsPage';
export { default as OrdersPage } from './pages/orders/OrdersPage';
export { default as OrderDetailPage } from './pages/orders/order-page/OrderDetailPage';
export { default as LoginPage } from './pages/sign-in/LoginPage';
export { default as ThreadsPage } from './pages/threads/ThreadsPage';
export { default as ThreadPage } from './pages/threads/thread-page/ThreadPage';
