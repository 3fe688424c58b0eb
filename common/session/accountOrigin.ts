/**
 * The origin of the account service, under which the other services lie. A deployment or the phone app's
 * packaging writes it into the page's `account-origin` meta tag; empty means the page's own origin. It is
 * always absolute, because sockets, pay links and hand-off addresses need a full address.
 */
export function accountOrigin(): string {
  if (typeof document === 'undefined') return '';
  const named = document.querySelector<HTMLMetaElement>('meta[name="account-origin"]')?.content.trim();
  return (named || window.location.origin).replace(/\/$/, '');
}
