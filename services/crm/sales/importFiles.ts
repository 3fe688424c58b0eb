import readWorkbook from 'read-excel-file/node';
import writeWorkbook from 'write-excel-file/node';
import { Refusal } from '../../core/refusal';
import { readCsv } from './csv';

/** Tables that merchants bring and take along, as CSV or as a workbook. */

export interface Sheet {
  name: string;
  rows: string[][];
}

export async function readSheets(file: File): Promise<Sheet[]> {
  if (/\.csv$/i.test(file.name)) return [{ name: 'CSV', rows: readCsv(await file.text()) }];
  if (!/\.xlsx$/i.test(file.name)) {
    throw new Refusal(
      415,
      'This file cannot be read. Save it as XLSX or CSV and try again.',
      'unsupported_file',
    );
  }
  const sheets = await readWorkbook(Buffer.from(await file.arrayBuffer())).catch(() => {
    throw new Refusal(400, 'This workbook is damaged. Save it anew and try again.', 'unreadable_file');
  });
  return sheets.map(({ sheet, data }) => ({ name: sheet, rows: data.map((row) => row.map(cellText)) }));
}

function cellText(value: unknown): string {
  if (value instanceof Date) return value.toISOString().slice(0, 10);
  return value === null || value === undefined ? '' : String(value).trim();
}

const WORKBOOK = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

/** A download; the first row holds the headings. Every cell stays text, so that phones keep their leading zero. */
export async function workbook(name: string, rows: readonly (readonly string[])[]): Promise<Response> {
  const data = rows.map((row, index) =>
    row.map((value) => ({ value, type: String, ...(index === 0 && { fontWeight: 'bold' as const }) })),
  );
  const bytes = await writeWorkbook(data, { columns: rows[0]?.map(() => ({ width: 20 })) ?? [] }).toBuffer();
  return new Response(new Uint8Array(bytes), {
    headers: { 'Content-Type': WORKBOOK, 'Content-Disposition': `attachment; filename="${name}"` },
  });
}
