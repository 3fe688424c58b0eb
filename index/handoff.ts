import { localStore, nativeStorage } from '../common/device/storage';
import { accountFetch } from '../common/session/accountFetch';
import { leftProgram } from '../common/session/leftPage';
import { PORTAL_KEY, POST_LOGIN_KEY, TOKEN_KEYS } from '../common/session/sharedKeys';
import { postToAccount, readAnswer } from './post';
import { type Portal, setPortal } from './session';
import { goTo } from './splash';

/** Products that a business login opens with a one-time code, by their portal. */
const PRODUCTS = new Map<string | null, string>([
  ['merchant', 'crm'],
  ['erp', 'erp'],
  ['customer', 'customer'],
]);

async function requestHandoffCode(product: string): Promise<string> {
  const answer = await postToAccount<{ redirect_url?: string }>(`/switch/${product}`, {
    return_via_path: false,
  });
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

/** After a fresh business sign-in. */
export function enterSignedIn(): void {
  // The account hub's launcher opens on the person's own products then.
  localStore.set(POST_LOGIN_KEY, '1');
  // Back to where the last login had ended.
  const left = leftProgram();
  if (left) setPortal(left);
  void autoEnter();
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
