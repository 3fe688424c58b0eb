/**
 * The pages that have to open without a line: what consumers come back to read, and where signing out leads.
 * They are loaded as one, so that having seen any of them is enough.
 */
export { default as DashboardPage } from './dashboard/DashboardPage';
export { default as NotificationsPage } from './notifications/NotificationsPage';
export { default as OrdersPage } from './orders/OrdersPage';
export { default as OrderDetailPage } from './orders/order-page/OrderDetailPage';
export { default as LoginPage } from './sign-in/LoginPage';
export { default as ThreadsPage } from './threads/ThreadsPage';
export { default as ThreadPage } from './threads/thread-page/ThreadPage';
