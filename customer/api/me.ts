import { queryOptions } from '@tanstack/react-query';
import { sendOnce, withRetry } from '../../common/calls/sendOnce';
import { isLoginOver } from '../frame/client';
import { del, get, getFresh, patch, post } from './request';

/** The signed-in consumer. */
export interface CustomerMe {
  /** The primary phone number. */
  phone: string;
  email: string | null;
  full_name: string;
  address: string;
  has_photo: boolean;
  /** True if linked to a platform account, which may have other products to switch to. */
  has_linked_account: boolean;
  is_platform_staff: boolean;
}

export const getMe = (read = get) => read<CustomerMe>('/api/v1/auth/me/');
/** The service wants both fields, so the unchanged one is read again: it may have changed on another device. */
export const updateMe = withRetry(async (edits: Partial<Pick<CustomerMe, 'full_name' | 'address'>>) => {
  const { full_name = '', address = '' } = { ...(await getMe(getFresh)), ...edits };
  return patch('/api/v1/auth/me/', { full_name: full_name.trim(), address: address.trim() });
});
/** Ends all sessions, which shows whether a request without a response succeeded. */
export const deleteAccount = sendOnce(
  (sure: { confirm: true }) => del('/api/v1/auth/me/', sure),
  async () => (await isLoginOver()) || undefined,
);

/** An additional phone number whose orders are shown as well. */
export interface ExtraPhone {
  id: number;
  phone: string;
}

export const listPhones = () => get<ExtraPhone[]>('/api/v1/auth/phones/');
/** Resolves to the phone number in the service's own format. */
export const requestPhoneOtp = (phone: string) =>
  post<{ phone: string }>('/api/v1/auth/phones/request/', { phone });
/** The code works once, so the list shows whether a request without a response succeeded. */
export const verifyPhone = sendOnce(
  (proof: { phone: string; otp: string }) => post<ExtraPhone>('/api/v1/auth/phones/verify/', proof),
  async ({ phone }) => (await listPhones()).find((one) => one.phone === phone),
);

export const ME_KEY = ['me'];
export const PHONES_KEY = ['phones'];

export const meQuery = () => queryOptions({ queryKey: ME_KEY, queryFn: () => getMe() });
export const phonesQuery = () => queryOptions({ queryKey: PHONES_KEY, queryFn: listPhones });
