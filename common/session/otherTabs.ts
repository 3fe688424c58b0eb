import { sendPendingLogouts } from './pendingLogouts';
import { forgetForms } from './persistedPages';

/**
 * Calls `check` when another tab changes the storage key, and when this tab becomes visible, as the browser may have
 * suspended it. Also repeats sign-out calls that have not reached the services, now and when the device is online
 * again. Returns the function that stops it.
 */
export function followOtherTabs(key: string, check: () => void): () => void {
  const hear = (event: StorageEvent) => {
    // No key: all storage was emptied.
    if (event.key === null || event.key === key) check();
  };
  // The back/forward cache may keep this page: it stays invisible until `check` has found out who is signed in now.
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
  const tell = () => void sendPendingLogouts();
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

/** Opens a program after another user has signed in. Hides the current page at once, and replaces it in the history. */
export function openForOtherUser(address: string): void {
  document.body.hidden = true;
  forgetForms();
  window.location.replace(address);
}
