import { apiPost } from '../frame/client';

/** Sign-in to the consumer portal with a code sent by text message. */

/** Resolves to the phone number in the service's own format. */
export const requestCustomerOtp = (phone: string) =>
  apiPost<{ phone: string }>('/auth/customer/otp/request', { phone });
export const verifyCustomerOtp = (phone: string, otp: string) =>
  apiPost<{ redirect_url: string }>('/auth/customer/otp/verify', { phone, otp });
