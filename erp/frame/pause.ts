import type { NavigateFunction } from 'react-router';
import { ApiError } from '../../common/office/calls/ApiError';
import { leavePage } from '../../common/session/leftPage';
import { APP_BASE_PATH } from './addresses';

/** The service's answer to every call of a business that its owner has paused. */
const TENANT_PAUSED_DETAIL = 'This account is paused. Upload your recovery file to reactivate.';
const TENANT_PAUSED_EVENT = 'brimvale:tenant-paused';

export const isTenantPausedError = (error: unknown): boolean =>
  error instanceof ApiError && error.status === 403 && error.message === TENANT_PAUSED_DETAIL;

let isHeld = false;

/** While the owner who has just paused the business saves its recovery file, nothing may take the page away. */
export function holdPauseNotice(): () => void {
  isHeld = true;
  return () => {
    isHeld = false;
  };
}

export const isPauseNoticeHeld = () => isHeld;

export function announcePause(): void {
  if (!isHeld) window.dispatchEvent(new CustomEvent(TENANT_PAUSED_EVENT));
}

/** Gives the way to stop listening. */
export function onTenantPaused(callback: () => void): () => void {
  window.addEventListener(TENANT_PAUSED_EVENT, callback);
  return () => window.removeEventListener(TENANT_PAUSED_EVENT, callback);
}

/** What becomes of the login of whoever is led to a page for people without one. */
export interface RecoveryState {
  login?: 'lose' | 'end';
}

/** That page sees to the login: were it done here already, the guards would lead to the sign-in page first. */
export const leaveForRecovery = (navigate: NavigateFunction, path: string, login: 'lose' | 'end') =>
  navigate(path, { replace: true, state: { login } satisfies RecoveryState });

/** To where the business is brought back. Whoever signs in after that goes on where they were. */
export function leaveForReactivation(navigate: NavigateFunction): void {
  const path = window.location.pathname.slice(APP_BASE_PATH.length);
  // The service refuses several calls of a page at once.
  if (path === '/reactivate') return;
  leavePage('erp', path + window.location.search);
  leaveForRecovery(navigate, '/reactivate', 'lose');
}
