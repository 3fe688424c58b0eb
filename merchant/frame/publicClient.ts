import { ApiError } from '../../common/office/calls/ApiError';
import { createPublicClient, readJsonOrNull } from '../../common/session/serviceClient';
import { API_BASE } from './addresses';

/** Calls the CRM service without a login. Doesn't use the session of staff. */

export const serviceFailure = async (response: Response, fallback: string) =>
  new ApiError(response.status, await readJsonOrNull(response), fallback);

const publicSend = createPublicClient({ base: API_BASE, failure: serviceFailure });

export async function publicApiRequest<Answer = unknown>(path: string, init?: RequestInit): Promise<Answer> {
  return readAnswer(await publicSend(path, init));
}

/** Returns undefined for a response without content. */
export async function readAnswer<Answer>(response: Response): Promise<Answer> {
  if (response.status === 204) return undefined as Answer;
  const type = response.headers.get('Content-Type');
  if (type && !type.includes('application/json'))
    throw new ApiError(response.status, null, 'unexpected_response');
  return response.json() as Promise<Answer>;
}
