import { isNativePlatform } from '../device/bridge';

/** Where each product's page lies in the phone app's own files. */
export const PORTAL_PAGES = {
  customer: '/customer/index.html',
  crm: '/merchant/index.html',
  erp: '/erp/index.html',
  account: '/account/index.html',
} as const;

/** The start page's two entries: choose another portal, and sign out everywhere. */
export const START_PAGE_SWITCH = '/index.html?switch=1';
export const START_PAGE_LOGOUT = '/index.html?logout=1';

/** A sign-in page stays out of the history: "Back" would show the next person what was typed there. */
export const leaveSignIn = (address: string) => window.location.replace(address);

/**
 * The address to open after a product switch. A browser goes where the service says; the phone app opens the
 * product from its own files with the one-time code of that address.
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
