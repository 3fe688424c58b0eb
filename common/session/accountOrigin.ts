/**
 * The origin of the account service and the other services. A deployment or the phone app's build sets it in the
 * page's `account-origin` meta tag; empty means the page's own origin. Always absolute, since sockets and links for
 * other devices need a full URL.
 */
export function accountOrigin(): string {
  if (typeof document === 'undefined') return '';
  const named = document.querySelector<HTMLMetaElement>('meta[name="account-origin"]')?.content.trim();
  return (named || window.location.origin).replace(/\/$/, '');
}
