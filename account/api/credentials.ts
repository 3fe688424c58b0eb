import { sendOnce } from '../../common/calls/sendOnce';
import { getLinkSuggestions } from '../frame/accountRecord';
import { apiPost, apiPostLast, isUnauthorized } from '../frame/client';

/** What a person signs in with: address, password and second factor. */

export const requestPasswordReset = (email: string) => apiPost('/auth/forgot-password', { email });
/** The link counts once. */
export const resetPassword = sendOnce(
  (choice: { token: string; new_password: string }) => apiPost('/auth/reset-password', choice),
  { doneBefore: () => null },
);
/** Both end every login, also this one: that tells whether a press without an answer has counted. */
const isOver = () =>
  getLinkSuggestions().then(
    () => undefined,
    (error: unknown) => {
      if (isUnauthorized(error)) return true;
      throw error;
    },
  );
export const changePassword = sendOnce(
  (passwords: { current_password: string; new_password: string }) =>
    apiPostLast('/auth/change-password', passwords),
  isOver,
);
export const deleteAccount = sendOnce(
  (current_password: string) => apiPostLast('/auth/delete-account', { current_password }),
  isOver,
);

export const requestEmailChange = (currentPassword: string, newEmail: string) =>
  apiPost('/auth/change-email/request', { current_password: currentPassword, new_email: newEmail });
/** The link counts once. Where the answer to that got lost, nobody tells the address. */
export const confirmEmailChange = sendOnce(
  (token: string) => apiPost<{ email?: string }>('/auth/change-email/confirm', { token }),
  { doneBefore: () => ({}) },
);
export const setRecoveryEmail = (email: string) =>
  apiPost<{ email_sent?: boolean }>('/auth/recovery-email', { email });

export interface MfaOffer {
  secret: string;
  /** The same for an authenticator app to read. */
  provisioning_uri: string;
}

export const setupMfa = () => apiPost<MfaOffer>('/auth/mfa/setup');
/** The backup codes are told once. Where that answer got lost there are none. */
export const confirmMfaSetup = sendOnce(
  (code: string) => apiPost<{ backup_codes?: string[] }>('/auth/mfa/verify-setup', { code }),
  async () => ((await getLinkSuggestions()).mfa_enabled ? {} : undefined),
);
export const disableMfa = (currentPassword: string) =>
  apiPost('/auth/mfa/disable', { current_password: currentPassword });
