/** Timeouts and rate limits say nothing about the request itself. */
const COME_BACK_LATER = new Set([408, 429]);

/**
 * Whether the service itself refuses, which it does in JSON. An HTML page from a gateway or a captive portal must not
 * end a login.
 */
export async function isServiceRefusal(response: Response): Promise<boolean> {
  const { status } = response;
  if (status < 400 || status >= 500 || COME_BACK_LATER.has(status)) return false;
  const body: unknown = await response
    .clone()
    .json()
    .catch(() => null);
  return typeof body === 'object' && body !== null;
}
