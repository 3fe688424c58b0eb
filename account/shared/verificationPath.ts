import type { SignupProduct } from '../api/signUp';

/** The page for the mailed code. `product` is what the account was opened for, as far as the page knows. */
export const verificationPath = (email: string, product?: SignupProduct | null): string =>
  `/verify-email?${new URLSearchParams({ email, ...(product && { product }) })}`;
