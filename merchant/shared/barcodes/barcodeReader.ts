import { loadModule } from '../../../common/loading/lazyWithRetry';

/** Not supported by every browser, and missing in the type definitions. */
interface NativeDetector {
  detect(picture: HTMLVideoElement): Promise<{ rawValue: string }[]>;
}
declare const BarcodeDetector:
  | { new (): NativeDetector; getSupportedFormats?(): Promise<string[]> }
  | undefined;

/** The code that a picture shows, if there is one. */
export type ReadBarcode = (picture: HTMLVideoElement) => Promise<string | undefined>;

/** Works wherever there is a camera: browsers without a barcode detector load our own reader. */
export const isBarcodeScanSupported = () => Boolean(navigator.mediaDevices?.getUserMedia);

const openFallbackReader = async () => (await loadModule(() => import('./openWasmReader'))).openWasmReader();

export async function openBarcodeReader(): Promise<ReadBarcode> {
  const native = await openNativeReader().catch(() => null);
  return native ? withWasmFallback(native) : openFallbackReader();
}

async function openNativeReader(): Promise<ReadBarcode | null> {
  if (typeof BarcodeDetector === 'undefined') return null;
  // Some browsers have the class, but support no formats.
  const formats = await BarcodeDetector.getSupportedFormats?.();
  if (formats?.length === 0) return null;
  const detector = new BarcodeDetector();
  return async (picture) => (await detector.detect(picture))[0]?.rawValue;
}

/** Falls back to our own reader: the browser's always fails on phones without the system services that it needs. */
function withWasmFallback(native: ReadBarcode): ReadBarcode {
  let fallback: Promise<ReadBarcode> | undefined;
  return async (picture) => {
    if (fallback) return (await fallback)(picture);
    return native(picture).catch((error: Error) => {
      // The camera hasn't delivered its first picture yet.
      if (error.name === 'InvalidStateError') return undefined;
      fallback = openFallbackReader();
      fallback.catch(() => {
        fallback = undefined;
      });
      throw error;
    });
  };
}
