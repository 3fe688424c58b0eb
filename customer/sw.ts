import { CONSUMER_API_CACHE as API_CACHE } from '../common/session/sharedKeys';
import { dropOtherCaches } from '../common/worker/shell';

/**
 * Serves the last loaded data while offline. The service's responses are cached by URL alone, not by consumer, so the
 * page deletes them whenever the login changes.
 */
const worker = self as unknown as ServiceWorkerGlobalScope;

const SHELL_CACHE = 'brimvale-customer-portal-shell-v1';
const SCOPE_PATH = new URL(worker.registration.scope).pathname;
const STATIC_ASSET = /\.(js|css|png|svg|webp|ico|woff2?|json)$/i;

worker.addEventListener('install', (event) => {
  event.waitUntil(
    caches
      .open(SHELL_CACHE)
      .then((cache) => cache.addAll([SCOPE_PATH, `${SCOPE_PATH}manifest.json`]))
      .then(() => worker.skipWaiting()),
  );
});

worker.addEventListener('activate', (event) => {
  event.waitUntil(dropOtherCaches([SHELL_CACHE, API_CACHE]).then(() => worker.clients.claim()));
});

worker.addEventListener('message', (event) => {
  if ((event.data as { type?: unknown } | null)?.type === 'CLEAR_API_CACHE') {
    event.waitUntil(caches.delete(API_CACHE));
  }
});

worker.addEventListener('fetch', (event) => {
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  if (request.method !== 'GET' || origin !== worker.location.origin) return;
  if (pathname.startsWith(`${SCOPE_PATH}api/`)) {
    // Data that a change is based on must not come from the cache.
    if (request.cache !== 'no-store') event.respondWith(newestAnswer(request));
  } else if (STATIC_ASSET.test(pathname) || request.mode === 'navigate') {
    const refreshed = refreshedShell(request);
    event.waitUntil(refreshed);
    event.respondWith(shell(request, refreshed));
  }
});

async function newestAnswer(request: Request): Promise<Response> {
  // Opened before the request: if the cache is deleted meanwhile, a late response is written to the deleted one,
  // which can't be read any more.
  const cache = await caches.open(API_CACHE);
  try {
    const response = await fetch(request);
    if (response.ok) void cache.put(request, response.clone()).catch(() => undefined);
    return response;
  } catch (error) {
    const kept = await cache.match(request, { ignoreVary: true });
    if (kept) return kept;
    throw error;
  }
}

async function refreshedShell(request: Request): Promise<Response | null> {
  try {
    const response = await fetch(request);
    if (response.ok) {
      const cache = await caches.open(SHELL_CACHE);
      await cache.put(request, response.clone()).catch(() => undefined);
    }
    return response;
  } catch {
    return null;
  }
}

async function shell(request: Request, refreshed: Promise<Response | null>): Promise<Response> {
  const cache = await caches.open(SHELL_CACHE);
  const kept = await cache.match(request, { ignoreVary: true });
  if (kept) return kept;
  const response = (await refreshed) ?? (await cache.match(SCOPE_PATH, { ignoreVary: true }));
  if (response) return response;
  throw new Error('offline and no cached shell');
}
