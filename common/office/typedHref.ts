import { externalHref } from '../addresses/links';

/**
 * The address behind a link whose text somebody typed: "shop.example" leads to that site, not into this program. Null
 * for what is no web address, which is then shown as plain text.
 */
export function typedHref(typed: string): string | null {
  const text = typed.trim();
  const address = /^[a-z][a-z\d+.-]*:(?!\d)/i.test(text) ? text : `https://${text}`;
  return /^https?:\/\//i.test(address) && externalHref(address) ? address : null;
}
