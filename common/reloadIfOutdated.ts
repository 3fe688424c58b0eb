import { tabStore } from './storage';

const RELOADED_AT = 'brimvale.reloaded_at';
const PAUSE_MS = 30_000;

/**
 * After a deployment an open tab still asks for the old files of pages it has not shown yet. Reloads only when the
 * server really has another build: without a line a reload would throw away the page that runs.
 */
export async function reloadIfOutdated(): Promise<void> {
  if (Date.now() - Number(tabStore.get(RELOADED_AT) ?? 0) < PAUSE_MS || !(await isOutdated())) return;
  tabStore.set(RELOADED_AT, String(Date.now()));
  await forgetKeptPage().catch(() => undefined);
  window.location.reload();
}

async function isOutdated(): Promise<boolean> {
  const running = document.querySelector<HTMLScriptElement>('script[type="module"][src]');
  if (!running) return false;
  const { pathname } = new URL(running.src);
  const program = pathname.split('/')[1];
  try {
    const answer = await fetch(`/${program}/index.html`, { cache: 'no-store' });
    const page = answer.ok ? await answer.text() : '';
    // A hotel's sign-in page is no build of ours.
    return page.includes(`"/${program}/assets/`) && !page.includes(`"${pathname}"`);
  } catch {
    return false;
  }
}

/** A worker would answer with the old page once more. */
async function forgetKeptPage(): Promise<void> {
  const names = await caches.keys();
  const kept = await Promise.all(names.map((name) => caches.open(name)));
  await Promise.all(kept.map((cache) => cache.delete(window.location.href, { ignoreVary: true })));
}
