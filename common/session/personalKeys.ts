import { LAST_ROUTE_KEYS, REFRESH_KEYS, type TOKEN_KEYS } from './sharedKeys';

export type Program = keyof typeof TOKEN_KEYS;
/** The account hub's own login is a cookie. */
export type TokenProgram = keyof typeof REFRESH_KEYS;

/**
 * The current person of each program: the account's id, the consumer's phone number, or a member of staff in a
 * company. Kept after a login has expired, so that only the same person gets their data back.
 */
export const PERSON_KEYS = {
  account: 'brimvale.account.person',
  customer: 'brimvale.customer-portal.consumer',
  erp: 'brimvale.erp.person',
  merchant: 'brimvale.crm.person',
} as const;

/** The person whose alerts this device receives, also while they are signed out. */
export const ALERTED_PERSON_KEYS = {
  erp: 'brimvale.erp.alerted_person',
  merchant: 'brimvale.crm.alerted_person',
} as const;

/** Endpoint of the browser's push subscription, if alerts are on. */
export const PUSH_ENDPOINT_KEYS = {
  account: 'brimvale-account-push-endpoint',
  erp: 'brimvale-erp-push-endpoint',
  merchant: 'brimvale-crm-push-endpoint',
} as const;

/** The phone app's push token, as registered with each service. */
export const PUSH_TOKEN_KEYS = {
  customer: 'brimvale.customer-portal.fcm_token',
  merchant: 'brimvale-crm-fcm-token',
} as const;

/** A new random id at every sign-in of a consumer, as the tokens don't say whose they are. */
export const CONSUMER_LOGIN_KEY = 'brimvale.customer-portal.login';
/** The phone number to which a sign-in code was sent. */
export const CODE_SENT_KEY = 'brimvale.customer-portal.code_sent_to';
/** When a consumer last opened each order. */
export const ORDERS_SEEN_KEY = 'brimvale.customer-portal.orders_seen';
/** A consumer's unsent messages to merchants. */
export const DRAFTS_KEY = 'brimvale.customer-portal.drafts';
/** The user's own picture in the ERP. */
export const ERP_AVATAR_KEY = 'brimvale-avatar';
/** The business whose books are open. */
export const ERP_SCHEMA_KEY = 'brimvale.schema_name';
/** The platform account to which the CRM's staff user belongs. */
export const CRM_ACCOUNT_KEY = 'brimvale.crm.account';

/**
 * All keys with data of the signed-in person, except the access token, whose removal other tabs react to. Settings of
 * the device are not included.
 */
export const PERSONAL_KEYS = {
  account: [PERSON_KEYS.account],
  customer: [
    LAST_ROUTE_KEYS.customer,
    ORDERS_SEEN_KEY,
    DRAFTS_KEY,
    CODE_SENT_KEY,
    CONSUMER_LOGIN_KEY,
    PUSH_TOKEN_KEYS.customer,
    PERSON_KEYS.customer,
    REFRESH_KEYS.customer,
  ],
  erp: [LAST_ROUTE_KEYS.erp, ERP_AVATAR_KEY, ERP_SCHEMA_KEY, PERSON_KEYS.erp, REFRESH_KEYS.erp],
  merchant: [LAST_ROUTE_KEYS.merchant, CRM_ACCOUNT_KEY, PERSON_KEYS.merchant, REFRESH_KEYS.merchant],
} as const;
