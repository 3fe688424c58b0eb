const LINK_SCHEMES = new Set(['http:', 'https:', 'tel:', 'mailto:']);

/**
 * An address that came with data, made safe to put on a link: nothing but web pages, phone numbers and mail
 * addresses. Null means: show it as plain text.
 */
export function safeHref(address: string | null | undefined): string | null {
  const url = parse(address);
  return url && LINK_SCHEMES.has(url.protocol) ? url.href : null;
}

/** The same for pages alone, as announcements and help links carry them. */
export function externalHref(address: string | null | undefined): string | null {
  const url = parse(address);
  return url && (url.protocol === 'http:' || url.protocol === 'https:') ? url.href : null;
}

function parse(address: string | null | undefined): URL | null {
  try {
    return address ? new URL(address.trim()) : null;
  } catch {
    return null;
  }
}

/** A stored or handed-over path, when it leads nowhere but into this origin; else the fallback. */
export function ownPath(path: string | null | undefined, fallback = '/'): string {
  if (!path?.startsWith('/')) return fallback;
  try {
    const base = 'http://own.invalid';
    const url = new URL(path, base);
    // What was "/..//other.example" begins with "//" by now.
    const isOwn = url.origin === base && !url.pathname.startsWith('//');
    return isOwn ? url.pathname + url.search + url.hash : fallback;
  } catch {
    return fallback;
  }
}
