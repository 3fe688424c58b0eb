import { apiRequest } from '../../frame/client';

const LONGEST = 20_000;

/** On a dead line a message gives up by itself, so that whoever wrote it can send it again. */
export const postMessage = <Answer>(path: string, message: object) =>
  apiRequest<Answer>(path, {
    method: 'POST',
    body: JSON.stringify(message),
    signal: AbortSignal.timeout(LONGEST),
  });
