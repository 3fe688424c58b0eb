import { accountOrigin } from './accountOrigin';

/** A request to the account service, whose login is a cookie. Every program reads the answer by its own rules. */
export function accountFetch(path: string, init: RequestInit = {}): Promise<Response> {
  return fetch(`${accountOrigin()}/api${path}`, { ...init, credentials: 'include' });
}

/** The service's own words for a failure, when the answer has any. */
export async function accountErrorDetail(response: Response): Promise<string | null> {
  try {
    const body: unknown = await response.json();
    const detail = (body as { detail?: unknown } | null)?.detail;
    return typeof detail === 'string' && detail ? detail : null;
  } catch {
    return null;
  }
}

/** Only the service's words tell that the e-mail address is still to be proved. */
export const asksToVerifyEmail = (words: string): boolean => /verify your email/i.test(words);
