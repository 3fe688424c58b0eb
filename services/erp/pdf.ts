import { pdfFile, pdfText } from '../core/pdf';
import { romanize } from './romanize';

const LINES_A_PAGE = 56;
const text = (line: string) => pdfText(romanize(line));

/** A file of plain text in letters of one width, on A4. */
export function pdf(title: string, lines: readonly string[]): Uint8Array<ArrayBuffer> {
  const pages: string[][] = [];
  for (let first = 0; first < Math.max(1, lines.length); first += LINES_A_PAGE) {
    pages.push(lines.slice(first, first + LINES_A_PAGE));
  }
  return pdfFile(
    pages.map((page) => ({
      width: 595,
      height: 842,
      content: [
        `BT /F3 14 Tf 40 800 Td ${text(title)} Tj /F3 9 Tf 13 TL 0 -10 Td`,
        ...page.map((line) => `${text(line)} '`),
        'ET',
      ].join('\n'),
    })),
  );
}
