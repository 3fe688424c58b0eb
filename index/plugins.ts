import { phonePlugin } from '../common/device/bridge';

/** What the start page uses of the phone app's bridge, beside the durable store. All of it may be missing. */

interface Biometrics {
  /** Fails when the person cancels, is not recognised, or the phone has no screen lock. */
  confirm(options: {
    reason: string;
    cancelTitle: string;
    /** Title of the prompt on Android. */
    title: string;
    /** The phone's own PIN, pattern or password counts too. */
    allowDeviceCredential: boolean;
  }): Promise<unknown>;
}

/** One web folder of the app: this page and the four portals. */
export interface Bundle {
  id?: string;
  version?: string;
  /** `pending` when it is downloaded and waits for the switch. */
  status?: string;
}

export interface BundleUpdater {
  /** A bundle that never confirms its start is taken back. */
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
