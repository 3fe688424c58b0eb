/** Minimal PDF writer without a library. Lengths are in points. */

interface PdfPage {
  width: number;
  height: number;
  /** PDF drawing operators. Fonts: F1 regular, F2 bold, F3 monospaced. */
  content: string;
}

/** Escapes a string for drawing operators. The built-in fonts only support Latin letters, others become `?`. */
export const pdfText = (text: string) => `(${text.replace(/[^\x20-\x7e]/g, '?').replace(/[\\()]/g, '\\$&')})`;

export function pdfFile(pages: readonly PdfPage[]): Uint8Array<ArrayBuffer> {
  const firstPage = 6;
  const kids = pages.map((_, index) => `${firstPage + index * 2} 0 R`).join(' ');
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Kids [${kids}] /Count ${pages.length} >>`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica-Bold >>',
    '<< /Type /Font /Subtype /Type1 /BaseFont /Courier >>',
    ...pages.flatMap(({ width, height, content }, index) => {
      const box = `/MediaBox [0 0 ${width.toFixed(2)} ${height.toFixed(2)}]`;
      const fonts = '/Resources << /Font << /F1 3 0 R /F2 4 0 R /F3 5 0 R >> >>';
      return [
        `<< /Type /Page /Parent 2 0 R ${box} ${fonts} /Contents ${firstPage + index * 2 + 1} 0 R >>`,
        `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
      ];
    }),
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const size = `/Size ${objects.length + 1}`;
  const end = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  const start = file.length;
  file += `${end}trailer\n<< ${size} /Root 1 0 R >>\nstartxref\n${start}\n%%EOF\n`;
  return new TextEncoder().encode(file);
}
