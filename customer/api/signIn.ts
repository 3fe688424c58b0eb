import { withRetry } from '../../common/calls/sendOnce';
import { type ConsumerTokens, publicRequest } from '../frame/client';
import { post } from './request';

/** Sign-in requests, which are sent without a token. */

export interface CustomerAuthResponse extends ConsumerTokens {
  /** If `email` is null, the sign-in page offers to add one. */
  customer: { id: number; phone: string; email: string | null };
}

const open = <Answer>(path: string, body: object) =>
  publicRequest<Answer>(path, { method: 'POST', body: JSON.stringify(body) });

/** `identifier` is an e-mail address or a mobile number. */
export const passwordLogin = (identifier: string, password: string) =>
  open<CustomerAuthResponse>('/api/v1/auth/password/login/', { identifier, password });
/** Resolves to the phone number in the service's own format. */
export const requestOtp = (phone: string) => open<{ phone: string }>('/api/v1/auth/otp/request/', { phone });
export const verifyOtp = (phone: string, otp: string) =>
  open<CustomerAuthResponse>('/api/v1/auth/otp/verify/', { phone, otp });
export const consumeSsoCode = (code: string) => open<ConsumerTokens>('/api/sso/consume', { code });

/** Adds or changes e-mail address and password as a second way to sign in. */
export const setPassword = withRetry((email: string, password: string) =>
  post('/api/v1/auth/password/set/', { email, password }),
);
