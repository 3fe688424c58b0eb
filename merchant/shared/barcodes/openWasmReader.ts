import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import wasmFile from 'zxing-wasm/reader/zxing_reader.wasm?url';

/** Enough for a code that fills a third of the picture, and quick on a cheap phone. */
const MAX_WIDTH = 960;

/** For browsers without a barcode detector. The WebAssembly file is served with our own files. */
export async function openWasmReader() {
  await prepareZXingModule({ overrides: { locateFile: () => wasmFile }, fireImmediately: true });
  const canvas = document.createElement('canvas');
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error('There is no canvas to read from');

  return async (video: HTMLVideoElement) => {
    const { videoWidth, videoHeight } = video;
    if (videoWidth === 0) return undefined;
    const scale = Math.min(1, MAX_WIDTH / videoWidth);
    canvas.width = Math.round(videoWidth * scale);
    canvas.height = Math.round(videoHeight * scale);
    context.drawImage(video, 0, 0, canvas.width, canvas.height);
    const image = context.getImageData(0, 0, canvas.width, canvas.height);
    const [code] = await readBarcodes(image, { maxNumberOfSymbols: 1, tryInvert: false });
    return code?.text || undefined;
  };
}
