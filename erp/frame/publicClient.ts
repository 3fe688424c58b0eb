import { ApiError } from '../../common/office/calls/ApiError';
import { createPublicClient, readJsonOrNull } from '../../common/session/serviceClient';
import { API_BASE } from './addresses';
import { isTenantPausedError, notifyTenantPaused } from './pause';

/** Requests to the ERP service without a login. */

export async function serviceFailure(response: Response, fallback: string): Promise<ApiError> {
  const error = new ApiError(response.status, await readJsonOrNull(response), fallback);
  if (isTenantPausedError(error)) notifyTenantPaused();
  return error;
}

const publicSend = createPublicClient({ base: API_BASE, failure: serviceFailure });

export async function publicApiRequest<Answer = unknown>(path: string, init?: RequestInit): Promise<Answer> {
  return readResponse(await publicSend(path, { ...init, headers: { Accept: 'application/json' } }));
}

/** Returns undefined if the response has no content. */
export async function readResponse<Answer>(response: Response): Promise<Answer> {
  const text = await response.text();
  if (!text) return undefined as Answer;
  try {
    return JSON.parse(text) as Answer;
  } catch {
    // HTML instead of JSON, for example the login page of a public Wi-Fi.
    throw new ApiError(response.status, null, 'unexpected_response');
  }
}
