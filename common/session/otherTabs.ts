import { forgetForms } from './leftPage';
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
  // The browser may keep this page for "Back". Nothing of it shows there before it is known who is here by then.
  const { style } = document.documentElement;
  const cover = () => {
    style.opacity = '0';
  };
  const uncover = () =>
    requestAnimationFrame(() => {
      style.opacity = '';
    });
  const look = () => {
    if (document.visibilityState !== 'visible') return;
    check();
    uncover();
  };
  const comeBack = (event: PageTransitionEvent) => {
    if (event.persisted) check();
    uncover();
  };
  const tell = () => void tellOwed();
  tell();
  window.addEventListener('storage', hear);
  window.addEventListener('pagehide', cover);
  window.addEventListener('pageshow', comeBack);
  window.addEventListener('online', tell);
  document.addEventListener('visibilitychange', look);
  return () => {
    window.removeEventListener('storage', hear);
    window.removeEventListener('pagehide', cover);
    window.removeEventListener('pageshow', comeBack);
    window.removeEventListener('online', tell);
    document.removeEventListener('visibilitychange', look);
  };
}

/** Opens a program for somebody else. The page of the one before shows neither until then nor by "Back". */
export function openForSomebodyElse(address: string): void {
  document.body.hidden = true;
  forgetForms();
  window.location.replace(address);
}
