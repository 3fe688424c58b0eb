/** The text that a page shows for a failure. */
export const errorMessage = (error: unknown): string =>
  error instanceof Error ? error.message : 'Something went wrong.';

/** The same for pages that have words of their own for a failure without any. */
export const errorMessageOr = (error: unknown, fallback: string): string =>
  (error instanceof Error && error.message) || fallback;

/** Only the service's words tell that the e-mail address is still to be verified. */
export const asksToVerifyEmail = (message: string): boolean =>
  message.toLowerCase().includes('verify your email');
