import { tellOwed } from './owed';

/**
 * Calls `check` whenever another tab changes what lies under the key, and when this one comes to the front: the browser
 * may have put it to sleep meanwhile. What was not heard at a sign-out is told again, too, now and when the line is back.
 * Gives the way to stop.
 */
export function followOtherTabs(key: string, check: () => void): () => void {
  const hear = (event: StorageEvent) => {
    // No key: all storage was emptied.
    if (event.key === null || event.key === key) check();
  };
  const look = () => {
    if (document.visibilityState === 'visible') check();
  };
  const comeBack = (event: PageTransitionEvent) => {
    if (event.persisted) check();
  };
  const tell = () => void tellOwed();
  tell();
  window.addEventListener('storage', hear);
  window.addEventListener('pageshow', comeBack);
  window.addEventListener('online', tell);
  document.addEventListener('visibilitychange', look);
  return () => {
    window.removeEventListener('storage', hear);
    window.removeEventListener('pageshow', comeBack);
    window.removeEventListener('online', tell);
    document.removeEventListener('visibilitychange', look);
  };
}
