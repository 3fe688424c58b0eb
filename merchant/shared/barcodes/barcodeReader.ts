import { loadModule } from '../../../common/loading/lazily';

/** Not every browser reads barcodes, and the type definitions leave it out. */
interface NativeDetector {
  detect(picture: HTMLVideoElement): Promise<{ rawValue: string }[]>;
}
declare const BarcodeDetector:
  | { new (): NativeDetector; getSupportedFormats?(): Promise<string[]> }
  | undefined;

/** The code that a picture shows, if there is one. */
export type ReadBarcode = (picture: HTMLVideoElement) => Promise<string | undefined>;

/** Codes are read wherever there is a camera: browsers that can't do it themselves load a reader of ours. */
export const isBarcodeScanSupported = () => Boolean(navigator.mediaDevices?.getUserMedia);

const openOwnReader = async () => (await loadModule(() => import('./ownReader'))).openOwnReader();

export async function openBarcodeReader(): Promise<ReadBarcode> {
  const native = await openNativeReader().catch(() => null);
  return native ? elseOwn(native) : openOwnReader();
}

async function openNativeReader(): Promise<ReadBarcode | null> {
  if (typeof BarcodeDetector === 'undefined') return null;
  // Some browsers have it in name only.
  const formats = await BarcodeDetector.getSupportedFormats?.();
  if (formats?.length === 0) return null;
  const detector = new BarcodeDetector();
  return async (picture) => (await detector.detect(picture))[0]?.rawValue;
}

/** On phones without the services that the browser's reader asks, it fails at every look. */
function elseOwn(native: ReadBarcode): ReadBarcode {
  let own: Promise<ReadBarcode> | undefined;
  return async (picture) => {
    if (own) return (await own)(picture);
    return native(picture).catch((error: Error) => {
      // The camera's first picture is still to come.
      if (error.name === 'InvalidStateError') return undefined;
      own = openOwnReader();
      own.catch(() => {
        own = undefined;
      });
      throw error;
    });
  };
}
