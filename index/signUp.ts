import { isRefusal, type LastPress, sendOnce } from '../common/calls/sendOnce';
import { asksToVerifyEmail } from '../common/session/accountFetch';
import { showMailedCodePane } from './mailedCode';
import { field } from './page';
import { onSubmit } from './panes';
import { ACCOUNT_API, post, signIn } from './post';

/** Creates a business account. */

interface Details {
  email: string;
  password: string;
  full_name: string;
  phone: string;
  business_name: string;
  product: 'erp' | 'crm';
}

interface SignupAnswer {
  verification_email_sent?: boolean;
  /** Message to show instead of "we sent a code". */
  detail?: string;
}

/** Signing in with an unverified account is refused with the request to verify it: then the account was created. */
async function findNewAccount(details: Details): Promise<SignupAnswer | undefined> {
  try {
    await signIn(details);
  } catch (error) {
    if (!isRefusal(error)) throw error;
    if (asksToVerifyEmail((error as Error).message)) return { verification_email_sent: true };
  }
  return undefined;
}

const signUp = sendOnce(
  async (details: Details) => (await post<SignupAnswer>(`${ACCOUNT_API}/auth/signup`, details)) ?? {},
  findNewAccount,
);

/** By e-mail address: with another one it is a new account, not a correction of the last request. */
const lastPresses: Record<string, LastPress> = {};

export function startSignUp(): void {
  const typed = (): Details => ({
    email: field('newEmail').value.trim().toLowerCase(),
    password: field('newPassword').value,
    full_name: field('newName').value.trim(),
    phone: field('newPhone').value.trim(),
    business_name: field('newBusiness').value.trim(),
    product: field('forErp').checked ? 'erp' : 'crm',
  });
  onSubmit(
    'bizsignup',
    async () => {
      const details = typed();
      lastPresses[details.email] ??= {};
      const { answer } = await signUp(details, { lastPress: lastPresses[details.email] });
      return { details, ...answer };
    },
    ({ details, verification_email_sent, detail }) =>
      showMailedCodePane(details, 'bizsignup', verification_email_sent ? '' : detail),
  );
}
