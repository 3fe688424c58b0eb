import { apiPost } from '../frame/client';

/** Opening an account, and a workspace in the product that it was opened for. */

export type SignupProduct = 'erp' | 'crm';

export const isSignupProduct = (code: string | null | undefined): code is SignupProduct =>
  code === 'erp' || code === 'crm';

interface SignupDetails {
  product?: SignupProduct | undefined;
  business_name?: string | undefined;
  full_name: string;
  phone: string;
}

export const signup = (email: string, password: string, details: SignupDetails) =>
  apiPost<{ verification_email_sent?: boolean }>('/auth/signup', { email, password, ...details });

interface WorkspaceDetails {
  full_name: string;
  business_name: string;
  phone?: string | undefined;
  address?: string | undefined;
  country?: string | undefined;
}

const provision = (product: SignupProduct) => (details: WorkspaceDetails) =>
  apiPost<{ redirect_url: string }>(`/provision/${product}`, details);

export const provisionErpWorkspace = provision('erp');
export const provisionCrmWorkspace = provision('crm');
