/// <reference lib="webworker" />

interface ShellRules {
  /** Name of the worker's only cache; a new version number deletes the old one. */
  cacheName: string;
  /** Whether a page may be served from the cache while offline. */
  isOfflineable(path: string): boolean;
  /** Pages to try after the requested one, in this order. */
  fallbacks: readonly string[];
  assets: 'network-first' | 'cache-first';
  /** Further paths that the worker doesn't handle. */
  ignores?(path: string): boolean;
}

const ASSET = /\.(js|css|png|svg|webp|ico|woff2?)$/i;

/** Whether a path holds one of the names as a whole segment. */
export function hasSegment(path: string, names: readonly string[]): boolean {
  return path.split('/').some((segment) => names.includes(segment));
}

export const isHtml = (response: Response) =>
  (response.headers.get('Content-Type') ?? '').toLowerCase().includes('text/html');

/** Caches an application's files, and a few of its pages, for offline use. */
export function serveShell(worker: ServiceWorkerGlobalScope, rules: ShellRules): void {
  worker.addEventListener('install', () => {
    void worker.skipWaiting();
  });

  worker.addEventListener('activate', (event) => {
    event.waitUntil(dropOtherCaches([rules.cacheName]).then(() => worker.clients.claim()));
  });

  worker.addEventListener('fetch', (event) => {
    const { request } = event;
    const { origin, pathname } = new URL(request.url);
    if (request.method !== 'GET' || origin !== worker.location.origin) return;
    if (pathname.includes('/api/') || rules.ignores?.(pathname)) return;
    if (ASSET.test(pathname)) {
      event.respondWith(rules.assets === 'network-first' ? newestAsset(request) : keptAsset(request));
    } else if (request.mode === 'navigate' && rules.isOfflineable(pathname)) {
      event.respondWith(newestPage(request));
    }
  });

  const open = () => caches.open(rules.cacheName);

  function keep(request: Request, response: Response): void {
    const copy = response.clone();
    void open()
      .then((cache) => cache.put(request, copy))
      .catch(() => undefined);
  }

  async function newestAsset(request: Request): Promise<Response> {
    try {
      const response = await fetch(request);
      if (response.ok) keep(request, response);
      return response;
    } catch {
      const kept = await (await open()).match(request, { ignoreVary: true });
      if (kept) return kept;
      throw new Error('offline and no cached asset');
    }
  }

  /** Servers may send an HTML page instead of a missing script, which must not be cached as the script. */
  async function keptAsset(request: Request): Promise<Response> {
    const cache = await open();
    const kept = await cache.match(request, { ignoreVary: true });
    if (kept && !isHtml(kept)) return kept;
    const response = await fetch(request);
    if (response.ok && !isHtml(response)) keep(request, response);
    else if (kept) void cache.delete(request, { ignoreVary: true });
    return response;
  }

  async function newestPage(request: Request): Promise<Response> {
    try {
      const response = await fetch(request);
      if (response.ok) keep(request, response);
      return response;
    } catch {
      const cache = await open();
      for (const address of [request, ...rules.fallbacks]) {
        const kept = await cache.match(address, { ignoreVary: true });
        if (kept) return kept;
      }
      throw new Error('offline and no cached shell');
    }
  }
}

export async function dropOtherCaches(own: readonly string[]): Promise<void> {
  const names = await caches.keys();
  await Promise.all(names.filter((name) => !own.includes(name)).map((name) => caches.delete(name)));
}
