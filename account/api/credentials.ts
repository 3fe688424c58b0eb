import { sendOnce } from '../../common/calls/sendOnce';
import { getLinkSuggestions } from '../frame/accountRecord';
import { apiPost, apiPostEndingSession, isUnauthorized } from '../frame/client';

/** The account's credentials: e-mail address, password and second factor. */

export const requestPasswordReset = (email: string) => apiPost('/auth/forgot-password', { email });
/** The link works once, so a refusal after a lost response means success. */
export const resetPassword = sendOnce(
  (choice: { token: string; new_password: string }) => apiPost('/auth/reset-password', choice),
  { doneBefore: () => null },
);
/** Both calls below end all sessions, so a 401 afterwards shows that a request without a response succeeded. */
const isSessionEnded = () =>
  getLinkSuggestions().then(
    () => undefined,
    (error: unknown) => {
      if (isUnauthorized(error)) return true;
      throw error;
    },
  );
export const changePassword = sendOnce(
  (passwords: { current_password: string; new_password: string }) =>
    apiPostEndingSession('/auth/change-password', passwords),
  isSessionEnded,
);
export const deleteAccount = sendOnce(
  (current_password: string) => apiPostEndingSession('/auth/delete-account', { current_password }),
  isSessionEnded,
);

export const requestEmailChange = (currentPassword: string, newEmail: string) =>
  apiPost('/auth/change-email/request', { current_password: currentPassword, new_email: newEmail });
/** The link works once. If that response got lost, the new address is unknown. */
export const confirmEmailChange = sendOnce(
  (token: string) => apiPost<{ email?: string }>('/auth/change-email/confirm', { token }),
  { doneBefore: () => ({}) },
);
export const setRecoveryEmail = (email: string) =>
  apiPost<{ email_sent?: boolean }>('/auth/recovery-email', { email });

export interface MfaOffer {
  secret: string;
  /** The secret as an `otpauth:` URI for the QR code. */
  provisioning_uri: string;
}

export const setupMfa = () => apiPost<MfaOffer>('/auth/mfa/setup');
/** The backup codes are only sent once; if that response got lost, there are none. */
export const confirmMfaSetup = sendOnce(
  (code: string) => apiPost<{ backup_codes?: string[] }>('/auth/mfa/verify-setup', { code }),
  async () => ((await getLinkSuggestions()).mfa_enabled ? {} : undefined),
);
export const disableMfa = (currentPassword: string) =>
  apiPost('/auth/mfa/disable', { current_password: currentPassword });
