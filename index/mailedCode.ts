import { isRefusal, type LastPress, sendOnce } from '../common/calls/sendOnce';
import { localStore, nativeStorage } from '../common/device/storage';
import { POST_LOGIN_KEY } from '../common/session/sharedKeys';
import { enterAccountHub, openAfterSignIn } from './handoff';
import { fillText, onLanguageChange } from './language';
import { byId, field } from './page';
import { onResend, onSubmit, type PaneName, paneParent, showPane } from './panes';
import { ACCOUNT_API, post, postToAccount, signIn } from './post';
import { LAST_BIZ_KEY } from './rememberMe';

/** Verifies the e-mail address of a business account with a mailed code. */

interface Waiting {
  email: string;
  password: string;
  /** The product chosen at sign-up, if known. */
  product?: string | undefined;
}

interface Verified {
  product?: string | null | undefined;
}

let waiting: Waiting = { email: '', password: '' };
let lastPress: LastPress = {};
/** The service's message, shown instead of "we sent a code". */
let serviceNote = '';

/** The code works once. If its response got lost, signing in with the password shows whether it was accepted. */
async function signInIfVerified(): Promise<Verified | undefined> {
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
  signInIfVerified,
);

function continueAfterVerification({ product }: Verified): void {
  nativeStorage.set(LAST_BIZ_KEY, waiting.email);
  if (product) {
    // The account has no workspace in the chosen product yet.
    localStore.set(POST_LOGIN_KEY, '1');
    enterAccountHub(`/products/${product}?setup=1`);
  } else openAfterSignIn();
}

/** `parent` is the pane that "Back" opens. */
export function showMailedCodePane(account: Waiting, parent: PaneName, note = ''): void {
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
  onSubmit(
    'bizotp',
    async () => (await verify(field('bizCode').value.trim(), { lastPress })).answer,
    continueAfterVerification,
  );
  onResend('bizotp', 'bizResend', async () => {
    const { email, product } = waiting;
    // The service sends no further code to a verified address.
    const proved = lastPress.unanswered && (await signInIfVerified());
    if (!proved) return post(`${ACCOUNT_API}/auth/resend-verification`, { email, product });
    continueAfterVerification(proved);
    // Never resolves, since the page is being left.
    return new Promise(() => undefined);
  });
  onLanguageChange(paintNote);
}
