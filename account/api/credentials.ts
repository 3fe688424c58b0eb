import { apiPost } from '../frame/client';

/** What a person signs in with: address, password and second factor. */

export const requestPasswordReset = (email: string) => apiPost('/auth/forgot-password', { email });
export const resetPassword = (token: string, newPassword: string) =>
  apiPost('/auth/reset-password', { token, new_password: newPassword });
export const changePassword = (currentPassword: string, newPassword: string) =>
  apiPost('/auth/change-password', { current_password: currentPassword, new_password: newPassword });

export const requestEmailChange = (currentPassword: string, newEmail: string) =>
  apiPost('/auth/change-email/request', { current_password: currentPassword, new_email: newEmail });
export const confirmEmailChange = (token: string) =>
  apiPost<{ email: string }>('/auth/change-email/confirm', { token });
export const setRecoveryEmail = (email: string) =>
  apiPost<{ email_sent?: boolean }>('/auth/recovery-email', { email });

export interface MfaOffer {
  secret: string;
  /** The same for an authenticator app to read. */
  provisioning_uri: string;
}

export const setupMfa = () => apiPost<MfaOffer>('/auth/mfa/setup');
export const confirmMfaSetup = (code: string) =>
  apiPost<{ backup_codes: string[] }>('/auth/mfa/verify-setup', { code });
export const disableMfa = (currentPassword: string) =>
  apiPost('/auth/mfa/disable', { current_password: currentPassword });

export const deleteAccount = (currentPassword: string) =>
  apiPost('/auth/delete-account', { current_password: currentPassword });
