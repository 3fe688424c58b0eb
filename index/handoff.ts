import { PORTAL_KEY, TOKEN_KEYS } from '../common/sharedKeys';
import { localStore, nativeStorage } from '../common/storage';
import { ACCOUNT_API, post } from './post';
import { type Portal, setPortal } from './session';
import { goTo } from './splash';

/** Products that a business login opens with a one-time code, by their portal. */
const PRODUCTS = new Map<string | null, string>([
  ['merchant', 'crm'],
  ['erp', 'erp'],
  ['customer', 'customer'],
]);

async function switchToProduct(product: string, portal: Portal): Promise<void> {
  const answer = await post<{ redirect_url?: string }>(
    `${ACCOUNT_API}/switch/${product}`,
    { return_via_path: false },
    { withCredentials: true },
  );
  const code = new URL(answer?.redirect_url ?? '').searchParams.get('code');
  if (!code) throw new Error('No handoff code returned');
  setPortal(portal);
  goTo(portal, `?code=${encodeURIComponent(code)}`);
}

function enterAccountHub(): void {
  setPortal('account');
  nativeStorage.set(TOKEN_KEYS.account, '1');
  goTo('account');
}

/** Takes a live business login to the portal used last, else to the account hub with its list of products. */
export async function autoEnter(): Promise<void> {
  const portal = localStore.get(PORTAL_KEY) as Portal | null;
  const product = PRODUCTS.get(portal);
  if (!portal || !product) return enterAccountHub();
  try {
    await switchToProduct(product, portal);
  } catch {
    // The hub tells what is wrong with the product, and offers the others.
    enterAccountHub();
  }
}
