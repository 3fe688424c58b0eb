const LINK_SCHEMES = new Set(['http:', 'https:', 'tel:', 'mailto:']);

/** A URL from data, made safe for an `href`: only http, https, tel and mailto. Null means: show it as plain text. */
export function safeHref(address: string | null | undefined): string | null {
  const url = parse(address);
  return url && LINK_SCHEMES.has(url.protocol) ? url.href : null;
}

/** The same for http and https alone. */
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

/** A path from storage or a parameter if it stays on this origin, else the fallback: prevents open redirects. */
export function sameOriginPath(path: string | null | undefined, fallback = '/'): string {
  if (!path?.startsWith('/')) return fallback;
  try {
    const base = 'http://own.invalid';
    const url = new URL(path, base);
    // Parsing turns "/..//other.example" into "//other.example".
    const isOwn = url.origin === base && !url.pathname.startsWith('//');
    return isOwn ? url.pathname + url.search + url.hash : fallback;
  } catch {
    return fallback;
  }
}
