import { accountErrorDetail } from '../common/accountFetch';
import { accountOrigin } from '../common/accountOrigin';
import { text } from './language';

export const CUSTOMER_API = `${accountOrigin()}/consumer/api/v1/auth`;
export const ACCOUNT_API = `${accountOrigin()}/api`;

/** Posts JSON and gives the parsed answer, null for an empty one; fails with the service's own words. */
export async function post<Answer>(
  url: string,
  body: object,
  { withCredentials = false, token = '' } = {},
): Promise<Answer | null> {
  const response = await fetch(url, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }) },
    credentials: withCredentials ? 'include' : 'omit',
    body: JSON.stringify(body),
  });
  if (!response.ok) {
    throw new Error((await accountErrorDetail(response)) ?? `${text('loginFail')} (${response.status})`);
  }
  return response.status === 204 ? null : readAnswer(response);
}

/** The page of a proxy or a hotspot is no answer of the service, whatever its status says. */
export async function readAnswer<Answer>(response: Response): Promise<Answer> {
  try {
    return await response.json();
  } catch {
    throw new Error(text('oops'));
  }
}
