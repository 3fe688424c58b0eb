import { isNativePlatform } from '../device/bridge';

/** Path of each product's page in the phone app. */
export const PORTAL_PAGES = {
  customer: '/customer/index.html',
  crm: '/merchant/index.html',
  erp: '/erp/index.html',
  account: '/account/index.html',
} as const;

/** Opens the phone app's start page to choose another portal, or to sign out everywhere. */
export const START_PAGE_SWITCH = '/index.html?switch=1';
export const START_PAGE_LOGOUT = '/index.html?logout=1';

/** Replaces the sign-in page in the history, as Back would show the next person what was typed there. */
export const replaceSignInPage = (address: string) => window.location.replace(address);

/**
 * The URL to open after a product switch. Browsers open the service's URL; the phone app opens its own page of the
 * product with the one-time code from that URL.
 */
export function toShellHandoffUrl(address: string, portalPage?: string): string {
  if (!portalPage || !isNativePlatform()) return address;
  try {
    const code = new URL(address).searchParams.get('code');
    return code ? `${portalPage}?code=${encodeURIComponent(code)}` : address;
  } catch {
    return address;
  }
}
