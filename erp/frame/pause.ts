import type { NavigateFunction } from 'react-router';
import { ApiError } from '../../common/office/calls/ApiError';
import { persistPage } from '../../common/session/persistedPages';
import { APP_BASE_PATH } from './addresses';

/** The service's error message for all requests of a paused business. */
const TENANT_PAUSED_DETAIL = 'This account is paused. Upload your recovery file to reactivate.';
const TENANT_PAUSED_EVENT = 'brimvale:tenant-paused';

export const isTenantPausedError = (error: unknown): boolean =>
  error instanceof ApiError && error.status === 403 && error.message === TENANT_PAUSED_DETAIL;

let isSuppressed = false;

/**
 * Prevents redirects while the owner saves the recovery file after pausing the business. Returns the release function.
 */
export function suppressPauseRedirect(): () => void {
  isSuppressed = true;
  return () => {
    isSuppressed = false;
  };
}

export const isPauseRedirectSuppressed = () => isSuppressed;

export function notifyTenantPaused(): void {
  if (!isSuppressed) window.dispatchEvent(new CustomEvent(TENANT_PAUSED_EVENT));
}

/** Returns a function that removes the listener. */
export function onTenantPaused(callback: () => void): () => void {
  window.addEventListener(TENANT_PAUSED_EVENT, callback);
  return () => window.removeEventListener(TENANT_PAUSED_EVENT, callback);
}

/** Tells a recovery page, which works without a login, how to end the current one. */
export interface RecoveryState {
  login?: 'expire' | 'end';
}

/** The recovery page ends the login: if it ended here, the route guards would redirect to the sign-in page first. */
export const openRecoveryPage = (navigate: NavigateFunction, path: string, login: 'expire' | 'end') =>
  navigate(path, { replace: true, state: { login } satisfies RecoveryState });

/** Redirects to the page for reactivating the business. After the next login, the user returns to the current page. */
export function openReactivationPage(navigate: NavigateFunction): void {
  const path = window.location.pathname.slice(APP_BASE_PATH.length);
  // Several requests of a page fail at the same time.
  if (path === '/reactivate') return;
  persistPage('erp', path + window.location.search);
  openRecoveryPage(navigate, '/reactivate', 'expire');
}
