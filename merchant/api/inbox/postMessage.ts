import { apiRequest } from '../../frame/client';

const TIMEOUT_MS = 20_000;

/** Times out on a dead connection, so that the user can send the message again. */
export const postMessage = <Answer>(path: string, message: object) =>
  apiRequest<Answer>(path, {
    method: 'POST',
    body: JSON.stringify(message),
    signal: AbortSignal.timeout(TIMEOUT_MS),
  });
