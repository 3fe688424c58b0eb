import { registerWorker } from '../../common/device/registerWorker';

/** Base path of the hub's pages, the router and the service worker's scope. */
export const APP_BASE_PATH = '/account/';

export const registerServiceWorker = () =>
  registerWorker(`${APP_BASE_PATH}sw.js`, APP_BASE_PATH, 'Account service worker registration failed');
