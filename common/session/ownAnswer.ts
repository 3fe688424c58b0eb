/** A slow line and too many requests say nothing about what was asked. */
const COME_BACK_LATER = new Set([408, 429]);

/**
 * Whether the service itself refuses, which it does in JSON. The page that a gateway or a hotel's network puts in the
 * place of an answer says nothing, least of all about a login.
 */
export async function isOwnRefusal(response: Response): Promise<boolean> {
  const { status } = response;
  if (status < 400 || status >= 500 || COME_BACK_LATER.has(status)) return false;
  const body: unknown = await response
    .clone()
    .json()
    .catch(() => null);
  return typeof body === 'object' && body !== null;
}
