import { ExplainedError } from '../common/failures/failureText';
import { accountErrorDetail, accountFetch } from '../common/session/accountFetch';
import { accountOrigin } from '../common/session/accountOrigin';
import { text } from './language';
import { isRemembering } from './rememberMe';

export const CUSTOMER_API = `${accountOrigin()}/consumer/api/v1/auth`;
export const ACCOUNT_API = `${accountOrigin()}/api`;

const inJson = (body: object, token = ''): RequestInit => ({
  method: 'POST',
  headers: { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }) },
  body: JSON.stringify(body),
});

/** Posts JSON without the account's cookie. */
export const post = async <Answer>(url: string, body: object, token?: string) =>
  answerOf<Answer>(await fetch(url, { ...inJson(body, token), credentials: 'omit' }));

/** Posts JSON to the account service, with its cookie. */
export const postToAccount = async <Answer>(path: string, body: object) =>
  answerOf<Answer>(await accountFetch(path, inJson(body)));

export interface LoginAnswer {
  mfa_required?: boolean;
  pre_token?: string;
}

/** Signs in to the platform account; the response sets the cookie. */
export const signIn = ({ email, password }: { email: string; password: string }) =>
  postToAccount<LoginAnswer>('/auth/login', { email, password, remember: isRemembering() });

/** Resolves to null for an empty response; rejects with the service's own message. */
async function answerOf<Answer>(response: Response): Promise<Answer | null> {
  if (!response.ok) {
    const detail = await accountErrorDetail(response);
    throw detail ? new ExplainedError(detail) : new Error(`${text('loginFail')} (${response.status})`);
  }
  return response.status === 204 ? null : readAnswer(response);
}

/** Rejects HTML pages of proxies and hotspots, which may have status 200. */
export async function readAnswer<Answer>(response: Response): Promise<Answer> {
  try {
    return await response.json();
  } catch {
    throw new Error(text('oops'));
  }
}
