import { registerWorker } from '../../common/device/registerWorker';
import { withBasePath } from './addresses';

export const serviceWorkerScope = () => withBasePath('/');

/** The worker's file is in the CRM's folder, but its scope is the base path of the pages. */
export const registerServiceWorker = () =>
  registerWorker('/merchant/sw.js', serviceWorkerScope(), 'CRM service worker registration failed');
