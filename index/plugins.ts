import { phonePlugin } from '../common/device/bridge';

/** The phone app's plugins that the start page uses, besides its native storage. Each may be missing. */

interface Biometrics {
  /** Rejects if the user cancels or isn't recognised, or the phone has no screen lock. */
  confirm(options: {
    reason: string;
    cancelTitle: string;
    /** Title of the prompt on Android. */
    title: string;
    /** Accepts the phone's PIN, pattern or password as well. */
    allowDeviceCredential: boolean;
  }): Promise<unknown>;
}

/** A version of the app's web files: this page and the four portals. */
export interface Bundle {
  id?: string;
  version?: string;
  /** `pending` if downloaded but not in use yet. */
  status?: string;
}

export interface BundleUpdater {
  /** Has to be called by each new bundle, or the app rolls it back. */
  confirmReady?(): Promise<unknown>;
  addListener?(
    event: 'updateAvailable' | 'downloadProgress' | 'downloadComplete' | 'downloadFailed' | 'updateFailed',
    listener: (event: { percent?: unknown; bundle?: Bundle }) => void,
  ): unknown;
  switchTo?(options: { id: string }): Promise<unknown>;
  reload?(): Promise<unknown>;
  list?(): Promise<{ bundles?: Bundle[] }>;
  current?(): Promise<{ bundle?: Bundle }>;
}

export const biometrics = () => phonePlugin<Biometrics>('Biometrics');
export const bundleUpdater = () => phonePlugin<BundleUpdater>('BundleUpdater');
