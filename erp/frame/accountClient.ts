import { ApiError } from '../../common/office/calls/ApiError';
import { accountFetch } from '../../common/session/accountFetch';
import { readJsonOrNull } from '../../common/session/serviceClient';
import { readResponse } from './publicClient';

/** Sends a request to the account service, which uses a cookie for the login. `path` is relative to `/api`. */
export async function accountApiRequest<Answer = unknown>(path: string, body?: object): Promise<Answer> {
  const response = await accountFetch(path, {
    method: body ? 'POST' : 'GET',
    headers: { Accept: 'application/json', ...(body && { 'Content-Type': 'application/json' }) },
    ...(body && { body: JSON.stringify(body) }),
  });
  if (response.ok) return readResponse(response);
  throw new ApiError(
    response.status,
    await readJsonOrNull(response),
    `Account API error (${response.status})`,
  );
}
