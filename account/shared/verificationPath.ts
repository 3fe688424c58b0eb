import type { SignupProduct } from '../api/signUp';

/** Path of the page for the mailed code. `product` is the one chosen at sign-up, if known. */
export const verificationPath = (email: string, product?: SignupProduct | null): string =>
  `/verify-email?${new URLSearchParams({ email, ...(product && { product }) })}`;
