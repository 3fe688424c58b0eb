/** Schemes of URLs that could run scripts or show forged content. */
const UNSAFE = /^(javascript|vbscript|data|blob|file|about):$/;

/** Returns a URL from the service if it opens a website or an app, such as a wallet. Otherwise undefined. */
export function safeAddress(address: string): string | undefined {
  try {
    return UNSAFE.test(new URL(address).protocol) ? undefined : address;
  } catch {
    return undefined;
  }
}

/**
 * Opens a URL without giving the new tab access to this one. Browsers may block it, so there has to be a link as well.
 */
export function openInNewTab(address: string): void {
  window.open(address, '_blank', 'noopener,noreferrer');
}
