import type { SignupProduct } from '../../api/signUp';
import type { TextKey } from '../../frame/i18n';

export const EMPTY_FIELDS = {
  email: '',
  business_name: '',
  full_name: '',
  phone: '',
  password: '',
  confirmation: '',
};
export type SignupFields = typeof EMPTY_FIELDS;

/** What keeps the account from being opened, beyond what the browser checks of each field. */
export function signupFault(fields: SignupFields, product: SignupProduct | null): TextKey | null {
  if (!fields.full_name.trim()) return 'signup.fullNameRequired';
  if (!fields.phone.trim()) return 'signup.phoneRequired';
  if (product && !fields.business_name.trim()) return 'signup.companyRequired';
  return fields.password === fields.confirmation ? null : 'signup.passwordsMismatch';
}
