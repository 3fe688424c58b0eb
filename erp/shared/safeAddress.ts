/** Schemes by which an address would run something or show something of its own making. */
const UNSAFE = /^(javascript|vbscript|data|blob|file|about):$/;

/** An address of the service that opens a site or an app, such as a wallet; nothing for any other. */
export function safeAddress(address: string): string | undefined {
  try {
    return UNSAFE.test(new URL(address).protocol) ? undefined : address;
  } catch {
    return undefined;
  }
}

/** The new tab learns nothing of this one. Browsers may refuse it, so it is never the only way. */
export function openInNewTab(address: string): void {
  window.open(address, '_blank', 'noopener,noreferrer');
}
