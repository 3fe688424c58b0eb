import { queryOptions } from '@tanstack/react-query';
import { repeatable, sendOnce } from '../../common/calls/sendOnce';
import { isLoginOver } from '../frame/client';
import { del, get, getFresh, patch, post } from './request';

/** The signed-in consumer. */
export interface CustomerMe {
  /** The primary number. */
  phone: string;
  email: string | null;
  full_name: string;
  address: string;
  has_photo: boolean;
  /** A platform account opens this portal, so there are other products to go to. */
  has_linked_account: boolean;
  is_platform_staff: boolean;
}

export const getMe = (read = get) => read<CustomerMe>('/api/v1/auth/me/');
/** Both go out, each as it is by now: the other one may have been changed on another device. */
export const updateMe = repeatable(async (edits: Partial<Pick<CustomerMe, 'full_name' | 'address'>>) => {
  const { full_name = '', address = '' } = { ...(await getMe(getFresh)), ...edits };
  return patch('/api/v1/auth/me/', { full_name: full_name.trim(), address: address.trim() });
});
/** It ends every login: that tells whether a press without an answer has counted. */
export const deleteAccount = sendOnce(
  (sure: { confirm: true }) => del('/api/v1/auth/me/', sure),
  async () => (await isLoginOver()) || undefined,
);

/** A further number whose orders the consumer sees too. */
export interface ExtraPhone {
  id: number;
  phone: string;
}

export const listPhones = () => get<ExtraPhone[]>('/api/v1/auth/phones/');
/** Answers the number as the service writes it. */
export const requestPhoneOtp = (phone: string) =>
  post<{ phone: string }>('/api/v1/auth/phones/request/', { phone });
/** The code counts once. */
export const verifyPhone = sendOnce(
  (proof: { phone: string; otp: string }) => post<ExtraPhone>('/api/v1/auth/phones/verify/', proof),
  async ({ phone }) => (await listPhones()).find((one) => one.phone === phone),
);

export const ME_KEY = ['me'];
export const PHONES_KEY = ['phones'];

export const meQuery = () => queryOptions({ queryKey: ME_KEY, queryFn: () => getMe() });
export const phonesQuery = () => queryOptions({ queryKey: PHONES_KEY, queryFn: listPhones });
