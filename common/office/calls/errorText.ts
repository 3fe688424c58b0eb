import { failureText } from '../../failureText';

/** The service's own words, else those that a page has for the case, else a sentence that says what to do. */
export function errorText(error: unknown, otherwise?: string): string {
  const { isExplained } = (error ?? {}) as { isExplained?: boolean };
  return otherwise !== undefined && !isExplained ? otherwise : failureText(error);
}
