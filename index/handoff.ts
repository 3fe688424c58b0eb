import { localStore, nativeStorage } from '../common/device/storage';
import { accountFetch } from '../common/session/accountFetch';
import { expiredProgram } from '../common/session/persistedPages';
import { PORTAL_KEY, POST_LOGIN_KEY, TOKEN_KEYS } from '../common/session/sharedKeys';
import { postToAccount, readAnswer } from './post';
import { type Portal, setPortal } from './session';
import { goTo } from './splash';

/** Product codes by portal, for portals that a platform account opens with a one-time code. */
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

/** Opens the account hub, optionally at `path`. */
export const openHub = (path = '') => goTo('account', path && `?open=${encodeURIComponent(path)}`);

export function enterAccountHub(path?: string): void {
  setPortal('account');
  nativeStorage.set(TOKEN_KEYS.account, '1');
  openHub(path);
}

/** Whether the password was set by someone else: then the hub asks for a new one first. */
async function mustChangePassword(): Promise<boolean> {
  const record = await readAnswer<{ must_change_password?: boolean }>(
    await accountFetch('/link/suggestions'),
  );
  return record.must_change_password === true;
}

/** After a fresh business sign-in. */
export function openAfterSignIn(): void {
  // Makes the account hub open on "My Apps".
  localStore.set(POST_LOGIN_KEY, '1');
  // Returns to the program in which the last login expired.
  const left = expiredProgram();
  if (left) setPortal(left);
  void autoEnter();
}

/** Opens the last used portal with the platform account's login, or else the account hub with its list of products. */
export async function autoEnter(): Promise<void> {
  const portal = localStore.get(PORTAL_KEY) as Portal | null;
  const product = PRODUCTS.get(portal);
  if (!portal || !product) return enterAccountHub();
  try {
    const [code, isStopped] = await Promise.all([requestHandoffCode(product), mustChangePassword()]);
    if (isStopped) return enterAccountHub();
    setPortal(portal);
    goTo(portal, `?code=${encodeURIComponent(code)}`);
  } catch {
    // The hub shows the product's state and the other products.
    enterAccountHub();
  }
}
