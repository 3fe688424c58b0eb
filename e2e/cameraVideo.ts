import { renameSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { encodeEan13 } from '../merchant/shared/print/engine/barcodes';

const [WIDTH, HEIGHT] = [640, 480];
const BAR = 4;

/** Creates a video file that Chromium uses as its camera; it shows one barcode. */
export function barcodeVideo(digits: string): string {
  const bars = encodeEan13(digits);
  const start = (WIDTH - bars.length * BAR) / 2;
  const line = Buffer.alloc(WIDTH, 235);
  for (const [place, bar] of [...bars].entries()) {
    if (bar === '1') line.fill(16, start + place * BAR, start + (place + 1) * BAR);
  }
  const blank = Buffer.alloc(WIDTH, 235);
  const rows = Array.from({ length: HEIGHT }, (_, y) => (y > 120 && y < 360 ? line : blank));
  const colour = Buffer.alloc((WIDTH * HEIGHT) / 2, 128);
  const frame = Buffer.concat([Buffer.from('FRAME\n'), ...rows, colour]);
  const head = Buffer.from(`YUV4MPEG2 W${WIDTH} H${HEIGHT} F10:1 Ip A1:1 C420jpeg\n`);
  const file = join(tmpdir(), `barcode-${digits}.y4m`);
  // Written atomically, since another worker's browser may be reading it.
  const draft = `${file}.${process.pid}`;
  writeFileSync(draft, Buffer.concat([head, frame, frame]));
  renameSync(draft, file);
  return file;
}
