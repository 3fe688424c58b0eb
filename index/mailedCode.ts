import { isRefusal, type LastPress, sendOnce } from '../common/calls/sendOnce';
import { localStore, nativeStorage } from '../common/device/storage';
import { POST_LOGIN_KEY } from '../common/session/sharedKeys';
import { enterAccountHub, enterSignedIn } from './handoff';
import { fillText, onLanguage } from './language';
import { byId, field } from './page';
import { onResend, onSubmit, type PaneName, paneParent, showPane } from './panes';
import { ACCOUNT_API, post, postToAccount, signIn } from './post';
import { LAST_BIZ_KEY } from './rememberMe';

/** Proving the address of a business account with the code that was mailed to it. */

interface Waiting {
  email: string;
  password: string;
  /** What the account was opened for, as far as the page knows. */
  product?: string | undefined;
}

interface Verified {
  product?: string | null | undefined;
}

let waiting: Waiting = { email: '', password: '' };
let lastPress: LastPress = {};
/** What the service said in place of "we sent a code". */
let serviceNote = '';

/** The code counts once, and its answer may have got lost: then the password opens what it has proved. */
async function enterProved(): Promise<Verified | undefined> {
  try {
    await signIn(waiting);
    return { product: waiting.product };
  } catch (error) {
    if (isRefusal(error)) return undefined;
    throw error;
  }
}

const verify = sendOnce(
  async (otp: string) =>
    (await postToAccount<Verified>('/auth/verify-otp', { email: waiting.email, otp })) ?? {},
  enterProved,
);

function goOn({ product }: Verified): void {
  nativeStorage.set(LAST_BIZ_KEY, waiting.email);
  if (product) {
    // The account was opened for it, and has no workspace there yet.
    localStore.set(POST_LOGIN_KEY, '1');
    enterAccountHub(`/products/${product}?setup=1`);
  } else enterSignedIn();
}

/** `parent` is the pane that "Back" leads to. */
export function askMailedCode(account: Waiting, parent: PaneName, note = ''): void {
  waiting = account;
  lastPress = {};
  serviceNote = note;
  paneParent.bizotp = parent;
  field('bizCode').value = '';
  paintNote();
  showPane('bizotp');
}

function paintNote(): void {
  if (serviceNote) byId('bizNote').textContent = serviceNote;
  else fillText(byId('bizNote'), 'bizOtpNote', waiting.email);
}

export function startMailedCode(): void {
  onSubmit('bizotp', async () => (await verify(field('bizCode').value.trim(), { lastPress })).answer, goOn);
  onResend('bizotp', 'bizResend', async () => {
    const { email, product } = waiting;
    // No other code comes for an address that is proved already.
    const proved = lastPress.unanswered && (await enterProved());
    if (!proved) return post(`${ACCOUNT_API}/auth/resend-verification`, { email, product });
    goOn(proved);
    // The page is about to be left.
    return new Promise(() => undefined);
  });
  onLanguage(paintNote);
}
