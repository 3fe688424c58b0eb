import { isNativePlatform } from '../../common/device/bridge';
import { registerWorker } from '../../common/device/registerWorker';

/** Base path of the portal's pages, the router and the service worker's scope. */
export const APP_BASE_PATH = '/customer/';

/** The phone app contains all files and needs no service worker. */
export async function registerServiceWorker(): Promise<ServiceWorkerRegistration | null> {
  if (isNativePlatform()) return null;
  const warning = 'Customer Portal service worker registration failed';
  return registerWorker(`${APP_BASE_PATH}sw.js`, APP_BASE_PATH, warning);
}

/** Tells the service worker to delete the responses that it has cached for offline use. */
export function clearApiCache(): void {
  if (typeof navigator === 'undefined' || isNativePlatform()) return;
  navigator.serviceWorker?.controller?.postMessage({ type: 'CLEAR_API_CACHE' });
}
