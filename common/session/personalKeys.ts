import { LAST_ROUTE_KEYS, REFRESH_KEYS, type TOKEN_KEYS } from './sharedKeys';

export type Program = keyof typeof TOKEN_KEYS;
/** The account hub's own login is a cookie. */
export type TokenProgram = keyof typeof REFRESH_KEYS;

/**
 * Who uses each program: the account's id, the consumer's phone number, a member of staff in a company. It outlives a
 * login that ends by itself, so that the same person finds everything again, and nobody else does.
 */
export const PERSON_KEYS = {
  account: 'brimvale.account.person',
  customer: 'brimvale.customer-portal.consumer',
  erp: 'brimvale.erp.person',
  merchant: 'brimvale.crm.person',
} as const;

/** Whose alerts this device gets: they go on while that person is signed out. */
export const ALERTED_PERSON_KEYS = {
  erp: 'brimvale.erp.alerted_person',
  merchant: 'brimvale.crm.alerted_person',
} as const;

/** Where a browser's alerts arrive, once they are switched on. */
export const PUSH_ENDPOINT_KEYS = {
  account: 'brimvale-account-push-endpoint',
  erp: 'brimvale-erp-push-endpoint',
  merchant: 'brimvale-crm-push-endpoint',
} as const;

/** The phone app's push token, as each service knows it. */
export const PUSH_TOKEN_KEYS = {
  customer: 'brimvale.customer-portal.fcm_token',
  merchant: 'brimvale-crm-fcm-token',
} as const;

/** A new random id at every sign-in of a consumer, as the tokens don't say whose they are. */
export const CONSUMER_LOGIN_KEY = 'brimvale.customer-portal.login';
/** The number that a code for signing in went to. */
export const CODE_SENT_KEY = 'brimvale.customer-portal.code_sent_to';
/** When a consumer last opened each order. */
export const ORDERS_SEEN_KEY = 'brimvale.customer-portal.orders_seen';
/** What a consumer has typed to merchants and not sent yet. */
export const DRAFTS_KEY = 'brimvale.customer-portal.drafts';
/** The picture that a person has given themselves in the ERP. */
export const ERP_AVATAR_KEY = 'brimvale-avatar';
/** The business whose books the person keeps. */
export const ERP_SCHEMA_KEY = 'brimvale.schema_name';
/** The platform account to which the CRM's staff user belongs. */
export const CRM_ACCOUNT_KEY = 'brimvale.crm.account';

/**
 * All that a program keeps of the person who is signed in, but for the access token, on which other tabs act; what it
 * keeps of the device stays out.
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
