/**
 * Leaves the hub for another address. What waits for it stays busy until the page has gone, so that a second
 * press does not ask for a second one-time code.
 */
export function leaveFor(
  address: string,
  leave = (to: string) => window.location.assign(to),
): Promise<never> {
  leave(address);
  return new Promise(() => undefined);
}
