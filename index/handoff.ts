import { accountFetch } from '../common/accountFetch';
import { PORTAL_KEY, TOKEN_KEYS } from '../common/sharedKeys';
import { localStore, nativeStorage } from '../common/storage';
import { ACCOUNT_API, post, readAnswer } from './post';
import { type Portal, setPortal } from './session';
import { goTo } from './splash';

/** Products that a business login opens with a one-time code, by their portal. */
const PRODUCTS = new Map<string | null, string>([
  ['merchant', 'crm'],
  ['erp', 'erp'],
  ['customer', 'customer'],
]);

async function requestHandoffCode(product: string): Promise<string> {
  const answer = await post<{ redirect_url?: string }>(
    `${ACCOUNT_API}/switch/${product}`,
    { return_via_path: false },
    { withCredentials: true },
  );
  const code = new URL(answer?.redirect_url ?? '').searchParams.get('code');
  if (!code) throw new Error('No handoff code returned');
  return code;
}

/** Opens the account hub, at one of its pages when `path` names it. */
export const openHub = (path = '') => goTo('account', path && `?open=${encodeURIComponent(path)}`);

export function enterAccountHub(path?: string): void {
  setPortal('account');
  nativeStorage.set(TOKEN_KEYS.account, '1');
  openHub(path);
}

/** Somebody else chose this person's password; the hub asks for a new one before anything opens. */
async function hasForeignPassword(): Promise<boolean> {
  const record = await readAnswer<{ must_change_password?: boolean }>(
    await accountFetch('/link/suggestions'),
  );
  return record.must_change_password === true;
}

/** Takes a live business login to the portal used last, else to the account hub with its list of products. */
export async function autoEnter(): Promise<void> {
  const portal = localStore.get(PORTAL_KEY) as Portal | null;
  const product = PRODUCTS.get(portal);
  if (!portal || !product) return enterAccountHub();
  try {
    const [code, isStopped] = await Promise.all([requestHandoffCode(product), hasForeignPassword()]);
    if (isStopped) return enterAccountHub();
    setPortal(portal);
    goTo(portal, `?code=${encodeURIComponent(code)}`);
  } catch {
    // The hub tells what is wrong with the product, and offers the others.
    enterAccountHub();
  }
}
