import { accountOrigin } from '../../common/session/accountOrigin';

/** A picture's address as a record names it; inside the phone app the page's own origin has no pictures. */
export function assetUrl(address: string | null | undefined): string | undefined {
  try {
    return address ? new URL(address, accountOrigin()).href : undefined;
  } catch {
    return undefined;
  }
}
