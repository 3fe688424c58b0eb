import { registerWorker } from '../../common/device/registerWorker';

/** Where the hub's pages lie; the router's base and the worker's scope. */
export const APP_BASE_PATH = '/account/';

export const registerServiceWorker = () =>
  registerWorker(`${APP_BASE_PATH}sw.js`, APP_BASE_PATH, 'Account service worker registration failed');
