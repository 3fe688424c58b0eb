import { isRefusal, sendOnce } from '../../common/calls/sendOnce';
import { asksToVerifyEmail } from '../../common/session/accountFetch';
import { accountLogin, getLinkSuggestions } from '../frame/accountRecord';
import { apiPost } from '../frame/client';
import { type SwitchResponse, switchToCrm, switchToErp } from './productSwitch';

/** Creates an account, and a workspace in the product chosen at sign-up. */

export type SignupProduct = 'erp' | 'crm';

export const isSignupProduct = (code: string | null | undefined): code is SignupProduct =>
  code === 'erp' || code === 'crm';

interface SignupDetails {
  email: string;
  password: string;
  product?: SignupProduct | undefined;
  business_name?: string | undefined;
  full_name: string;
  phone: string;
}

interface SignupAnswer {
  verification_email_sent?: boolean;
}

/** Signing in with an unverified account is refused with the request to verify it: then the account was created. */
async function findNewAccount({ email, password }: SignupDetails): Promise<SignupAnswer | undefined> {
  try {
    await accountLogin(email, password);
  } catch (error) {
    if (!isRefusal(error)) throw error;
    if (asksToVerifyEmail((error as Error).message)) return { verification_email_sent: true };
  }
  return undefined;
}

export const signup = sendOnce(
  (details: SignupDetails) => apiPost<SignupAnswer>('/auth/signup', details),
  findNewAccount,
);

interface Workspace {
  product: SignupProduct;
  details: {
    full_name: string;
    business_name: string;
    phone?: string | undefined;
    address?: string | undefined;
    country?: string | undefined;
  };
}

/** Resolves to the URL that leads into the new workspace. */
export const openWorkspace = sendOnce(
  ({ product, details }: Workspace) => apiPost<SwitchResponse>(`/provision/${product}`, details),
  async ({ product }) => {
    const { erp, crm } = await getLinkSuggestions();
    if (product === 'erp') return erp.linked ? switchToErp() : undefined;
    const [workspace] = crm.links ?? [];
    return workspace && switchToCrm(workspace.tenant_id);
  },
);
