import { apiPost, askWhoIsSignedIn } from './client';

/** Who is signed in, and which products the account opens or could link. */

export type PriceBadgeKind = 'paid' | 'free';
export type ReleaseStatus = 'off' | 'founder_only' | 'on';
export type Category = 'business' | 'organization' | 'personal';

export interface CrmTenantLink {
  tenant_id: number;
  company_name: string;
  tenant_code: string;
}

/** A CRM user found under the person's e-mail; one workspace may have several. */
export interface CrmMatch extends CrmTenantLink {
  crm_user_id: number;
  full_name: string;
  role: string;
  status: string;
}

interface ProductLink {
  linked: boolean;
  available?: boolean;
  /** Present when the service found something to link. */
  suggestion?: object | null;
  badge?: PriceBadgeKind;
}

export interface CrmLink extends Omit<ProductLink, 'suggestion'> {
  links?: CrmTenantLink[];
  matches?: CrmMatch[];
  /** Stands for the only match where `matches` is missing. */
  suggestion?: CrmMatch | null;
}

/** A product that only the service knows. */
export interface ModuleListing extends ProductLink {
  code: string;
  display_name: string;
  description: string;
  long_description?: string;
  /** One a line. */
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
  /** Carries the sign-in to its second factor. */
  pre_token?: string;
}

export const getLinkSuggestions = () => askWhoIsSignedIn<LinkSuggestions>('/link/suggestions');
export const accountLogin = (email: string, password: string) =>
  apiPost<LoginResult>('/auth/login', { email, password });
export const verifyMfaLogin = (preToken: string, code: string) =>
  apiPost('/auth/mfa/verify', { pre_token: preToken, code });
