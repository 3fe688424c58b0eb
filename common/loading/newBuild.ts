import { tabStore } from '../device/storage';

const LOADED_AT = 'brimvale.reloaded_at';
const PAUSE_MS = 30_000;
/** After this time the line counts as stalled: it won't tell any more which build the server has. */
const PATIENCE_MS = 5_000;

/**
 * After a deployment an open tab still asks for the old files of what it has not shown yet. Tells which build the server
 * has; without a line that cannot be known, and the files may still be there.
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
    // A hotel's sign-in page may answer in the server's place.
    if (!page.includes(`"/${program}/assets/`)) return 'unknown';
    return page.includes(`"${pathname}"`) ? 'same' : 'newer';
  } catch {
    return 'unknown';
  }
}

/**
 * Reloads without asking, but only once: where that doesn't help, as while a server changes from one build to the next,
 * the page would reload for ever. Resolves to whether it does.
 */
export async function reloadPageOnce(): Promise<boolean> {
  if (Date.now() - Number(tabStore.get(LOADED_AT) ?? 0) < PAUSE_MS) return false;
  tabStore.set(LOADED_AT, String(Date.now()));
  // Where storage is blocked, the next page would not know of this one.
  if (!tabStore.get(LOADED_AT)) return false;
  await reloadPage();
  return true;
}

export async function reloadPage(): Promise<void> {
  await forgetKeptFiles().catch(() => undefined);
  window.location.reload();
}

/** A worker would answer once more with the old page, or with a file that was cut off on its way. */
async function forgetKeptFiles(): Promise<void> {
  const loaded = performance.getEntriesByType('resource').map(({ name }) => name);
  const files = [window.location.href, ...loaded.filter((name) => name.includes('/assets/'))];
  const names = await caches.keys();
  const kept = await Promise.all(names.map((name) => caches.open(name)));
  await Promise.all(kept.flatMap((cache) => files.map((file) => cache.delete(file, { ignoreVary: true }))));
}
