import { apiPost } from '../frame/client';

export interface VerifiedEmail {
  email: string;
  /** The product chosen at sign-up. */
  product?: string | null;
}

export const verifyEmailToken = (token: string) => apiPost<VerifiedEmail>('/auth/verify-email', { token });
export const verifyEmailOtp = (email: string, otp: string) =>
  apiPost<VerifiedEmail>('/auth/verify-otp', { email, otp });
/** `product` is the one chosen at sign-up, if any. */
export const resendVerification = (email: string, product?: string) =>
  apiPost('/auth/resend-verification', { email, product });
