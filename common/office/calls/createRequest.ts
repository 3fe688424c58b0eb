/** Calls a program's service with the login of the person who is signed in. */
type Send = <Answer>(path: string, init?: RequestInit) => Promise<Answer>;

/**
 * The usual kinds of calls, made by a program's `send`. `body` is sent as JSON; fields that are absent stay out of it.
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
