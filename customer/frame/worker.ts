import { isNativePlatform } from '../../common/device/bridge';
import { registerWorker } from '../../common/device/registerWorker';

/** Where the portal's pages lie; the router's base and the worker's scope. */
export const APP_BASE_PATH = '/customer/';

/** The phone app has its files with it and needs no worker. */
export async function registerServiceWorker(): Promise<ServiceWorkerRegistration | null> {
  if (isNativePlatform()) return null;
  const warning = 'Customer Portal service worker registration failed';
  return registerWorker(`${APP_BASE_PATH}sw.js`, APP_BASE_PATH, warning);
}

/** Has the worker forget the answers that it keeps for offline reading. */
export function clearApiCache(): void {
  if (typeof navigator === 'undefined' || isNativePlatform()) return;
  navigator.serviceWorker?.controller?.postMessage({ type: 'CLEAR_API_CACHE' });
}
