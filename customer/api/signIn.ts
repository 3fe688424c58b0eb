import { repeatable } from '../../common/calls/sendOnce';
import { type ConsumerTokens, publicRequest } from '../frame/client';
import { post } from './request';

/** Signing in and out. The calls that make a login go without one. */

export interface CustomerAuthResponse extends ConsumerTokens {
  /** Without an e-mail address the sign-in page offers to add one. */
  customer: { id: number; phone: string; email: string | null };
}

const open = <Answer>(path: string, body: object) =>
  publicRequest<Answer>(path, { method: 'POST', body: JSON.stringify(body) });

/** `identifier` is an e-mail address or a mobile number. */
export const passwordLogin = (identifier: string, password: string) =>
  open<CustomerAuthResponse>('/api/v1/auth/password/login/', { identifier, password });
/** Answers the number as the service writes it. */
export const requestOtp = (phone: string) => open<{ phone: string }>('/api/v1/auth/otp/request/', { phone });
export const verifyOtp = (phone: string, otp: string) =>
  open<CustomerAuthResponse>('/api/v1/auth/otp/verify/', { phone, otp });
export const consumeSsoCode = (code: string) => open<ConsumerTokens>('/api/sso/consume', { code });

/** Adds a second way to sign in, or changes it. */
export const setPassword = repeatable((email: string, password: string) =>
  post('/api/v1/auth/password/set/', { email, password }),
);
