import { registerWorker } from '../../common/device/registerWorker';
import { withBasePath } from './addresses';

export const serviceWorkerScope = () => withBasePath('/');

/** The worker's file lies with the CRM's others; its scope is where the pages are. */
export const registerServiceWorker = () =>
  registerWorker('/merchant/sw.js', serviceWorkerScope(), 'CRM service worker registration failed');
