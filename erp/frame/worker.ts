import { registerWorker } from '../../common/device/registerWorker';
import { withBasePath } from './addresses';

export const serviceWorkerScope = () => withBasePath('/');

export const registerServiceWorker = () =>
  registerWorker(withBasePath('/sw.js'), serviceWorkerScope(), 'ERP service worker registration failed');
