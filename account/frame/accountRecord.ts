import { apiGetWithCookie, apiPost } from './client';

/** The signed-in account, with its linked products and those that could be linked. */

export type PriceBadgeKind = 'paid' | 'free';
export type ReleaseStatus = 'off' | 'founder_only' | 'on';
export type Category = 'business' | 'organization' | 'personal';

export interface CrmTenantLink {
  tenant_id: number;
  company_name: string;
  tenant_code: string;
}

/** A CRM user with the account's e-mail address; a workspace may have several. */
export interface CrmMatch extends CrmTenantLink {
  crm_user_id: number;
  full_name: string;
  role: string;
  status: string;
}

interface ProductLink {
  linked: boolean;
  available?: boolean;
  /** Set if the service found an account that can be linked. */
  suggestion?: object | null;
  badge?: PriceBadgeKind;
}

export interface CrmLink extends Omit<ProductLink, 'suggestion'> {
  links?: CrmTenantLink[];
  matches?: CrmMatch[];
  /** The only match, if `matches` is missing. */
  suggestion?: CrmMatch | null;
}

/** A product that is not built into the hub but listed by the service. */
export interface ModuleListing extends ProductLink {
  code: string;
  display_name: string;
  description: string;
  long_description?: string;
  /** One per line. */
  features?: string;
  image_url?: string | null;
  icon_key?: string;
  accent_color: string;
  category: Category;
  sort_order: number;
  listing_state: string;
  fc_status: ReleaseStatus;
}

export interface LinkSuggestions {
  account_id: number;
  email?: string;
  full_name?: string;
  business_name?: string;
  phone?: string;
  email_verified?: boolean;
  must_change_password?: boolean;
  mfa_enabled?: boolean;
  recovery_email?: string | null;
  recovery_email_verified?: boolean;
  is_platform_staff?: boolean;
  erp: ProductLink;
  crm: CrmLink;
  customer: ProductLink;
  tessel?: ProductLink;
  modules?: ModuleListing[];
}

export interface LoginResult {
  mfa_required?: boolean;
  /** Identifies the sign-in in the request with the second factor. */
  pre_token?: string;
}

export const getLinkSuggestions = () => apiGetWithCookie<LinkSuggestions>('/link/suggestions');
export const accountLogin = (email: string, password: string) =>
  apiPost<LoginResult>('/auth/login', { email, password });
export const verifyMfaLogin = (preToken: string, code: string) =>
  apiPost('/auth/mfa/verify', { pre_token: preToken, code });
