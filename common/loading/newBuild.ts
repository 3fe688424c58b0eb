import { tabStore } from '../device/storage';

const LOADED_AT = 'brimvale.reloaded_at';
const PAUSE_MS = 30_000;
/** Timeout for asking which build the server has. */
const PATIENCE_MS = 5_000;

/**
 * Whether the server has another build than this page: after a deployment, files that the page has not loaded yet may
 * be gone. `unknown` while offline.
 */
export async function findBuild(): Promise<'same' | 'newer' | 'unknown'> {
  const running = document.querySelector<HTMLScriptElement>('script[type="module"][src]');
  if (!running) return 'unknown';
  const { pathname } = new URL(running.src);
  const program = pathname.split('/')[1];
  try {
    const signal = AbortSignal.timeout(PATIENCE_MS);
    const answer = await fetch(`/${program}/index.html`, { cache: 'no-store', signal });
    const page = answer.ok ? await answer.text() : '';
    // A captive portal may answer in place of the server.
    if (!page.includes(`"/${program}/assets/`)) return 'unknown';
    return page.includes(`"${pathname}"`) ? 'same' : 'newer';
  } catch {
    return 'unknown';
  }
}

/**
 * Reloads without asking, but not twice in a row: if it doesn't help, as during a deployment, the page would reload for
 * ever. Resolves to whether it reloads.
 */
export async function reloadPageOnce(): Promise<boolean> {
  if (Date.now() - Number(tabStore.get(LOADED_AT) ?? 0) < PAUSE_MS) return false;
  tabStore.set(LOADED_AT, String(Date.now()));
  // With blocked storage the next page could not detect the loop.
  if (!tabStore.get(LOADED_AT)) return false;
  await reloadPage();
  return true;
}

export async function reloadPage(): Promise<void> {
  await forgetKeptFiles().catch(() => undefined);
  window.location.reload();
}

/** A service worker may have cached the old page, or a file that was cut off. */
async function forgetKeptFiles(): Promise<void> {
  const loaded = performance.getEntriesByType('resource').map(({ name }) => name);
  const files = [window.location.href, ...loaded.filter((name) => name.includes('/assets/'))];
  const names = await caches.keys();
  const kept = await Promise.all(names.map((name) => caches.open(name)));
  await Promise.all(kept.flatMap((cache) => files.map((file) => cache.delete(file, { ignoreVary: true }))));
}
