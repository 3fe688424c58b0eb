import { apiRequest } from '../frame/client';

/** Shorthands for the usual requests. `body` is sent as JSON, without undefined fields. */
const withBody =
  (method: string) =>
  <Answer = unknown>(path: string, body?: object) =>
    apiRequest<Answer>(path, { method, ...(body && { body: JSON.stringify(body) }) });

export const get = <Answer = unknown>(path: string) => apiRequest<Answer>(path);
/** For data that a change is based on: bypasses the service worker's offline cache. */
export const getFresh: typeof get = (path) => apiRequest(path, { cache: 'no-store' });
export const post = withBody('POST');
export const patch = withBody('PATCH');
export const del = withBody('DELETE');

/** For lists, which the service wraps in an object. */
export const getResults = async <Row>(path: string, read = get) =>
  (await read<{ results: Row[] }>(path)).results;
