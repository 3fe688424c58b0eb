import { apiPost } from '../frame/client';

/** Signing in to the consumer portal with a code sent to a phone. */

/** Answers the number as the service writes it. */
export const requestCustomerOtp = (phone: string) =>
  apiPost<{ phone: string }>('/auth/customer/otp/request', { phone });
export const verifyCustomerOtp = (phone: string, otp: string) =>
  apiPost<{ redirect_url: string }>('/auth/customer/otp/verify', { phone, otp });
