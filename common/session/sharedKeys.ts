/** Storage keys that several programs use, as they share one origin. */

/** The portal that the phone app opens at the next start. */
export const PORTAL_KEY = 'brimvale_portal';

export const TOKEN_KEYS = {
  customer: 'brimvale.customer-portal.token',
  merchant: 'brimvale.crm.access_token',
  erp: 'brimvale.access',
  account: 'brimvale.account.session',
} as const;

export const REFRESH_KEYS = {
  customer: 'brimvale.customer-portal.refresh_token',
  merchant: 'brimvale.crm.refresh_token',
  erp: 'brimvale.refresh',
} as const;

/** The cache of the consumer portal's service worker with the service's responses, without regard to the consumer. */
export const CONSUMER_API_CACHE = 'brimvale-customer-portal-api-v1';

/** "1" after a business sign-in, until the account hub's home page has opened. */
export const POST_LOGIN_KEY = 'brimvale.post_login';
/** `en` or `bn`. */
export const LANGUAGE_KEY = 'brimvale.lang';
/** "dark", or missing for the light theme. */
export const START_THEME_KEY = 'brimvale.theme';

/** The page that a program opens at the next start. */
export const LAST_ROUTE_KEYS = {
  customer: 'consumer.last_route',
  merchant: 'crm.last_route',
  erp: 'brimvale.last_route',
} as const;
