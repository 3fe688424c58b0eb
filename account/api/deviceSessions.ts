import { goneFrom } from '../../common/calls/retry';
import { sendOnce, withRetry } from '../../common/calls/sendOnce';
import { apiGet, apiPost } from '../frame/client';

/** A device that is signed in to the account. */
export interface DeviceSession {
  id: string;
  user_agent?: string;
  ip?: string;
  /** Seconds since 1970. */
  created_at?: number;
  /** True for this browser's own session. */
  current?: boolean;
}

export const listSessions = () => apiGet<{ sessions: DeviceSession[] }>('/auth/sessions');
export const revokeSession = sendOnce(
  (id: string) => apiPost('/auth/sessions/revoke', { session_ref: id }),
  goneFrom(
    async () => (await listSessions()).sessions,
    (session, id) => session.id === id,
  ),
);
/** Ends all sessions except this browser's. */
export const logoutAll = withRetry(() => apiPost('/auth/logout-all'));
