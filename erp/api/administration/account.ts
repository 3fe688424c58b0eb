import { queryOptions } from '@tanstack/react-query';
import { ApiError } from '../../../common/office/calls/ApiError';
import { defineChange } from '../../../common/office/calls/defineChange';
import { accountApiRequest } from '../../frame/accountClient';
import { APP_BASE_PATH } from '../../frame/addresses';

/** The user's platform account: login, and switching to the other products. */

interface ProductLink {
  linked: boolean;
  suggestion: { tenant_id?: number } | null;
}
export interface CrmBusiness {
  tenant_id: number;
  company_name?: string | null;
  tenant_code?: string | null;
}
export interface LinkSuggestions {
  /** The account's password was set by another user. */
  must_change_password?: boolean;
  hidden_products?: string[];
  crm?: ProductLink & { links?: CrmBusiness[] };
  customer?: ProductLink;
  modules?: (ProductLink & { code: string; display_name: string })[];
}
interface SwitchResponse {
  /** URL of the product, with a one-time code. */
  redirect_url: string;
}

export const accountLogin = (email: string, password: string) =>
  accountApiRequest<{ mfa_required?: boolean; pre_token?: string }>('/auth/login', { email, password });
export const verifyAccountCode = (preToken: string, code: string) =>
  accountApiRequest('/auth/mfa/verify', { pre_token: preToken, code });

/** Whether the account service should redirect back to the `/erp` path. */
const returnsViaPath = () => ({ return_via_path: APP_BASE_PATH === '/erp' });
export const switchToErp = () => accountApiRequest<SwitchResponse>('/switch/erp', returnsViaPath());

export const getLinkSuggestions = () => accountApiRequest<LinkSuggestions>('/link/suggestions');

export const accountQueries = {
  linkSuggestions: () =>
    queryOptions({
      queryKey: ['account-link-suggestions'],
      queryFn: getLinkSuggestions,
      staleTime: 30_000,
      retry: false,
    }),
};

export const accountChanges = {
  /** Links the business first if it was only suggested. */
  switchToCrm: defineChange({
    async send({ tenantId, isLinked }: { tenantId?: number | undefined; isLinked: boolean }) {
      const business = tenantId === undefined ? {} : { tenant_id: tenantId };
      if (!isLinked && tenantId !== undefined) await accountApiRequest('/link/crm/confirm', business);
      return accountApiRequest<SwitchResponse>('/switch/crm', { ...business, ...returnsViaPath() });
    },
    invalidates: () => [],
    retry: 'idempotent',
  }),
  switchToCustomer: defineChange({
    send: () => accountApiRequest<SwitchResponse>('/switch/customer', returnsViaPath()),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  changePassword: defineChange({
    send: (passwords: { current_password: string; new_password: string }) =>
      accountApiRequest('/auth/change-password', passwords),
    invalidates: () => [],
    // Changing the password ends all sessions of the account, including this one. So after a lost response, a session
    // that is gone means that the change worked, unless there was none before.
    retry: {
      before: () => getLinkSuggestions().then(() => 0),
      find: () =>
        getLinkSuggestions().then(
          () => undefined,
          (error: unknown) => {
            if (error instanceof ApiError && error.status === 401) return null;
            throw error;
          },
        ),
    },
  }),
  /** Shows or hides a product in the sidebar's switcher. */
  setProductHidden: defineChange({
    send: (choice: { product: string; hidden: boolean }) => accountApiRequest('/link/hidden', choice),
    invalidates: () => [['account-link-suggestions']],
    retry: 'idempotent',
  }),
};
