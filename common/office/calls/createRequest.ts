/** Sends a request to a program's service as the signed-in user. */
type Send = <Answer>(path: string, init?: RequestInit) => Promise<Answer>;

/**
 * Shorthands for the usual requests, based on a program's `send`. `body` is sent as JSON, without undefined fields.
 */
export function createRequest(send: Send) {
  const withBody =
    (method: string) =>
    <Answer = unknown>(path: string, body?: object, headers?: Record<string, string>) =>
      send<Answer>(path, {
        method,
        ...(body && { body: body instanceof FormData ? body : JSON.stringify(body) }),
        ...(headers && { headers }),
      });

  return {
    get: <Answer = unknown>(path: string) => send<Answer>(path),
    post: withBody('POST'),
    put: withBody('PUT'),
    patch: withBody('PATCH'),
    del: withBody('DELETE'),
  };
}
