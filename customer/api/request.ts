import { apiRequest } from '../frame/client';

/** The calls that nearly every endpoint makes. `body` is sent as JSON; fields that are absent stay out of it. */
const withBody =
  (method: string) =>
  <Answer = unknown>(path: string, body?: object) =>
    apiRequest<Answer>(path, { method, ...(body && { body: JSON.stringify(body) }) });

export const get = <Answer = unknown>(path: string) => apiRequest<Answer>(path);
/** For what a change rests on: never the copy that the worker keeps for reading without a line. */
export const getFresh: typeof get = (path) => apiRequest(path, { cache: 'no-store' });
export const post = withBody('POST');
export const patch = withBody('PATCH');
export const del = withBody('DELETE');

/** Lists come inside an answer of their own. */
export const getResults = async <Row>(path: string, read = get) =>
  (await read<{ results: Row[] }>(path)).results;
