import { apiRequest } from '../frame/client';

/** The calls that nearly every endpoint makes. `body` is sent as JSON; fields that are absent stay out of it. */
const withBody =
  (method: string) =>
  <Answer = unknown>(path: string, body?: object, headers?: Record<string, string>) =>
    apiRequest<Answer>(path, {
      method,
      ...(body && { body: body instanceof FormData ? body : JSON.stringify(body) }),
      ...(headers && { headers }),
    });

export const get = <Answer = unknown>(path: string) => apiRequest<Answer>(path);
export const post = withBody('POST');
export const put = withBody('PUT');
export const patch = withBody('PATCH');
export const del = withBody('DELETE');
