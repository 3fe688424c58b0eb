import { pdfFile, pdfText } from '../core/pdf';
import { romanize } from './romanize';

const LINES_A_PAGE = 56;
/** Wraps a line at 95 characters, between words if possible. */
const wrap = (line: string) => romanize(line).match(/.{1,95}(?!\S)|.{95}/g) ?? [''];

/** A PDF file with plain monospaced text on A4. */
export function pdf(title: string, lines: readonly string[]): Uint8Array<ArrayBuffer> {
  const wrapped = lines.flatMap(wrap);
  const pages: string[][] = [];
  for (let first = 0; first < Math.max(1, wrapped.length); first += LINES_A_PAGE) {
    pages.push(wrapped.slice(first, first + LINES_A_PAGE));
  }
  return pdfFile(
    pages.map((page) => ({
      width: 595,
      height: 842,
      content: [
        `BT /F3 14 Tf 40 800 Td ${pdfText(romanize(title))} Tj /F3 9 Tf 13 TL 0 -10 Td`,
        ...page.map((line) => `${pdfText(line)} '`),
        'ET',
      ].join('\n'),
    })),
  );
}
