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

/** The first fault that the browser's own validation doesn't find. */
export function findSignupError(fields: SignupFields, product: SignupProduct | null): TextKey | null {
  if (!fields.full_name.trim()) return 'signup.fullNameRequired';
  if (!fields.phone.trim()) return 'signup.phoneRequired';
  if (product && !fields.business_name.trim()) return 'signup.companyRequired';
  return fields.password === fields.confirmation ? null : 'signup.passwordsMismatch';
}
