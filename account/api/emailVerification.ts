import { apiPost } from '../frame/client';

export interface VerifiedEmail {
  email: string;
  /** What the account was opened for. */
  product?: string | null;
}

export const verifyEmailToken = (token: string) => apiPost<VerifiedEmail>('/auth/verify-email', { token });
export const verifyEmailOtp = (email: string, otp: string) =>
  apiPost<VerifiedEmail>('/auth/verify-otp', { email, otp });
/** `product` is what the account was opened for, when it was opened for one. */
export const resendVerification = (email: string, product?: string) =>
  apiPost('/auth/resend-verification', { email, product });
