/**
 * Leaves the hub for another URL. Never resolves, so that the button stays busy until the page unloads, and a second
 * click can't request another one-time code.
 */
export function redirectTo(
  address: string,
  leave = (to: string) => window.location.assign(to),
): Promise<never> {
  leave(address);
  return new Promise(() => undefined);
}
