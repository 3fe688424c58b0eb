import { LAST_ROUTE_KEYS, REFRESH_KEYS, TOKEN_KEYS } from './sharedKeys';
import { nativeStorage, tabStore } from './storage';

/** The phone number of the consumer who used the portal last. */
export const CONSUMER_KEY = 'brimvale.customer-portal.consumer';
/** When a consumer last opened each order. */
export const ORDERS_SEEN_KEY = 'brimvale.customer-portal.orders_seen';
/** What a consumer has typed to merchants and not sent yet. */
export const DRAFTS_KEY = 'brimvale.customer-portal.drafts';
/** The picture that a person has given themselves in the ERP. */
export const ERP_AVATAR_KEY = 'brimvale-avatar';
/** What a person has typed into the ERP's expense forms and not sent yet. */
export const ERP_DRAFTS_KEY = 'brimvale-erp-drafts';

/**
 * All that a program keeps of the person who is signed in; what it keeps of the device stays out. The token is the
 * last to go, since other tabs act as soon as it does.
 */
const PERSONAL_KEYS = {
  account: [TOKEN_KEYS.account],
  customer: [
    LAST_ROUTE_KEYS.customer,
    CONSUMER_KEY,
    ORDERS_SEEN_KEY,
    DRAFTS_KEY,
    REFRESH_KEYS.customer,
    TOKEN_KEYS.customer,
  ],
  erp: [LAST_ROUTE_KEYS.erp, ERP_AVATAR_KEY, ERP_DRAFTS_KEY, REFRESH_KEYS.erp, TOKEN_KEYS.erp],
  merchant: [LAST_ROUTE_KEYS.merchant, REFRESH_KEYS.merchant, TOKEN_KEYS.merchant],
};

/** At the end of every session: nothing of one person stays on the device for the next. */
export function forgetPerson(program: keyof typeof PERSONAL_KEYS): void {
  for (const key of PERSONAL_KEYS[program]) {
    nativeStorage.remove(key);
    tabStore.remove(key);
  }
}
