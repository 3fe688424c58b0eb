/** Small PDF files of plain text, made without any library. */

const LINES_A_PAGE = 56;
const escaped = (text: string) => text.replace(/[\\()]/g, '\\$&').replace(/[^\x20-\x7e]/g, '?');

export function pdf(title: string, lines: readonly string[]): Uint8Array<ArrayBuffer> {
  const pages: string[][] = [];
  for (let first = 0; first < Math.max(1, lines.length); first += LINES_A_PAGE) {
    pages.push(lines.slice(first, first + LINES_A_PAGE));
  }
  const kids = pages.map((_, index) => `${4 + index * 2} 0 R`).join(' ');
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Kids [${kids}] /Count ${pages.length} >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Courier >>',
    ...pages.flatMap((page, index) => {
      const text = page.map((line) => `(${escaped(line)}) '`).join('\n');
      const content = `BT /F1 14 Tf 40 800 Td (${escaped(title)}) Tj /F1 9 Tf 13 TL 0 -10 Td\n${text}\nET`;
      const box = '/MediaBox [0 0 595 842] /Resources << /Font << /F1 3 0 R >> >>';
      return [
        `<< /Type /Page /Parent 2 0 R ${box} /Contents ${5 + index * 2} 0 R >>`,
        `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
      ];
    }),
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return String(place).padStart(10, '0');
  });
  const start = file.length;
  const table = places.map((place) => `${place} 00000 n \n`).join('');
  file += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${table}`;
  file += `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${start}\n%%EOF\n`;
  return new TextEncoder().encode(file);
}

/** A file to download. Without a name the program that asked has to find one. */
export const download = (content: BodyInit, type: string, name?: string): Response =>
  new Response(content, {
    headers: {
      'Content-Type': type,
      'Access-Control-Expose-Headers': 'Content-Disposition',
      ...(name && { 'Content-Disposition': `attachment; filename="${name}"` }),
    },
  });

/** Rows of cells as text; what a spreadsheet would take for a formula is kept as text. */
export const cellsAsText = (rows: readonly (readonly string[])[], separator: ',' | '\t'): string =>
  rows.map((row) => row.map((cell) => quoted(cell, separator)).join(separator)).join('\r\n');

function quoted(cell: string, separator: string): string {
  const safe = /^[=+@]|^-(?![\d.])/.test(cell) ? `'${cell}` : cell;
  return /["\r\n]/.test(safe) || safe.includes(separator) ? `"${safe.replaceAll('"', '""')}"` : safe;
}
