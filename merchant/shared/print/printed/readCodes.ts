import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';

/** For tests: the codes that a scanner reads in a picture, such as "QRCode INV-000001". */
export async function readCodes(picture: { width: number; height: number; data: Uint8Array }) {
  const file = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm');
  const wasmBinary = new Uint8Array(await readFile(file)).buffer;
  prepareZXingModule({ overrides: { wasmBinary } });
  const { width, height, data } = picture;
  const image = { width, height, data: new Uint8ClampedArray(data), colorSpace: 'srgb' } as ImageData;
  const codes = await readBarcodes(image, { tryHarder: true, maxNumberOfSymbols: 20 });
  return codes.map(({ format, text }) => `${format} ${text}`).sort();
}
