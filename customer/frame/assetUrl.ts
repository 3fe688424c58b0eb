import { accountOrigin } from '../../common/session/accountOrigin';

/** Absolute URL of an image from the service, since relative paths don't work inside the phone app. */
export function assetUrl(address: string | null | undefined): string | undefined {
  try {
    return address ? new URL(address, accountOrigin()).href : undefined;
  } catch {
    return undefined;
  }
}
