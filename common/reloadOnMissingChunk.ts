import { tabStore } from './storage';

const RELOADED_AT = 'brimvale.reloaded_at';
const PAUSE_MS = 30_000;

/**
 * After a deployment an open tab still asks for the old files of pages it has not shown yet. One reload brings
 * the new ones; a second failure right after it is another trouble and is reported as such.
 */
export function reloadOnMissingChunk(): void {
  window.addEventListener('vite:preloadError', (event) => {
    if (Date.now() - Number(tabStore.get(RELOADED_AT) ?? 0) < PAUSE_MS) return;
    tabStore.set(RELOADED_AT, String(Date.now()));
    event.preventDefault();
    window.location.reload();
  });
}
