import { sendPendingLogouts } from './pendingLogouts';
import { forgetForms } from './persistedPages';

/**
 * Calls `check` when another tab changes the storage key, and when this tab becomes visible, as the browser may have
 * suspended it. Also repeats sign-out calls that have not reached the services, now and when the device is online
 * again. Returns the function that stops it.
 */
export function followOtherTabs(key: string, check: () => void): () => void {
  const handleStorage = (event: StorageEvent) => {
    // No key: all storage was emptied.
    if (event.key === null || event.key === key) check();
  };
  // The back/forward cache may keep this page: it stays invisible until `check` has found out who is signed in now.
  const { style } = document.documentElement;
  const hidePage = () => {
    style.opacity = '0';
  };
  const showPage = () =>
    requestAnimationFrame(() => {
      style.opacity = '';
    });
  const handleVisibility = () => {
    if (document.visibilityState !== 'visible') return;
    check();
    showPage();
  };
  const handlePageShow = (event: PageTransitionEvent) => {
    if (event.persisted) check();
    showPage();
  };
  const sendLogouts = () => void sendPendingLogouts();
  sendLogouts();
  window.addEventListener('storage', handleStorage);
  window.addEventListener('pagehide', hidePage);
  window.addEventListener('pageshow', handlePageShow);
  window.addEventListener('online', sendLogouts);
  document.addEventListener('visibilitychange', handleVisibility);
  return () => {
    window.removeEventListener('storage', handleStorage);
    window.removeEventListener('pagehide', hidePage);
    window.removeEventListener('pageshow', handlePageShow);
    window.removeEventListener('online', sendLogouts);
    document.removeEventListener('visibilitychange', handleVisibility);
  };
}

/** Opens a program after another user has signed in. Hides the current page at once, and replaces it in the history. */
export function openForOtherUser(address: string): void {
  document.body.hidden = true;
  forgetForms();
  window.location.replace(address);
}
