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

export async function openBarcodeReader(): Promise<ReadBarcode> {
  const native = await openNativeReader().catch(() => null);
  return native ?? (await import('./ownReader')).openOwnReader();
}

async function openNativeReader(): Promise<ReadBarcode | null> {
  if (typeof BarcodeDetector === 'undefined') return null;
  // Some browsers have it in name only.
  const formats = await BarcodeDetector.getSupportedFormats?.();
  if (formats?.length === 0) return null;
  const detector = new BarcodeDetector();
  return async (picture) => (await detector.detect(picture))[0]?.rawValue;
}
