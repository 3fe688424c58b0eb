import writeWorkbook from 'write-excel-file/node';

/** A file download. Without `name`, the client has to choose the file name. */
export const download = (content: BodyInit, type: string, name?: string): Response =>
  new Response(content, {
    headers: {
      'Content-Type': type,
      'Access-Control-Expose-Headers': 'Content-Disposition',
      ...(name && { 'Content-Disposition': `attachment; filename="${name}"` }),
    },
  });

/** Rows as CSV or TSV. Cells that a spreadsheet would run as a formula are escaped. */
export const toDelimitedText = (rows: readonly (readonly string[])[], separator: ',' | '\t'): string =>
  rows.map((row) => row.map((cell) => quoted(cell, separator)).join(separator)).join('\r\n');

function quoted(cell: string, separator: string): string {
  const safe = /^[=+@]|^-(?![\d.])/.test(cell) ? `'${cell}` : cell;
  return /["\r\n]/.test(safe) || safe.includes(separator) ? `"${safe.replaceAll('"', '""')}"` : safe;
}

const WORKBOOK = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

/** Strings stay text, so that phone numbers keep their leading zero. Numbers can be summed up. */
export type Cell = string | { value: number; format: string };

/** A workbook of one sheet; the first row holds the headings. */
export async function workbook(
  name: string,
  [heads = [], ...rows]: readonly (readonly Cell[])[],
): Promise<Response> {
  const data = [
    heads.map((value) => ({ value: String(value), type: String, fontWeight: 'bold' as const })),
    ...rows.map((row) =>
      row.map((cell) =>
        typeof cell === 'string' ? { value: cell, type: String } : { ...cell, type: Number },
      ),
    ),
  ];
  const bytes = await writeWorkbook(data, { columns: heads.map(() => ({ width: 20 })) }).toBuffer();
  return download(new Uint8Array(bytes), WORKBOOK, name);
}
