import { externalHref } from '../addresses/links';

/**
 * The `href` for a typed URL, which may lack "https://": otherwise "shop.example" would be a path in this program.
 * Null if it is no web address, and has to be shown as plain text.
 */
export function typedHref(typed: string): string | null {
  const text = typed.trim();
  const address = /^[a-z][a-z\d+.-]*:(?!\d)/i.test(text) ? text : `https://${text}`;
  return /^https?:\/\//i.test(address) && externalHref(address) ? address : null;
}
