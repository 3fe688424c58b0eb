import readWorkbook from 'read-excel-file/node';
import { Refusal } from '../../core/refusal';
import { csvRows, isFilled } from './csv';

/** Reads uploaded CSV files and workbooks. */

export interface Sheet {
  name: string;
  rows: string[][];
}

/** Sheets with content, at least one. Empty rows are kept, so that row numbers match the file. */
export async function readSheets(file: File): Promise<[Sheet, ...Sheet[]]> {
  const [first, ...more] = (await sheetsOf(file)).filter(({ rows }) => rows.some(isFilled));
  if (!first) throw new Refusal(400, 'There is nothing in this file.', 'empty_file');
  return [first, ...more];
}

async function sheetsOf(file: File): Promise<Sheet[]> {
  if (/\.csv$/i.test(file.name)) return [{ name: 'CSV', rows: csvRows(await textOf(file)) }];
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

/** Spreadsheets save "Unicode text" as UTF-16 with a byte order mark. */
async function textOf(file: File): Promise<string> {
  const bytes = new Uint8Array(await file.arrayBuffer());
  const isUtf16 = bytes[0] === 0xff && bytes[1] === 0xfe;
  return new TextDecoder(isUtf16 ? 'utf-16le' : 'utf-8').decode(bytes);
}

function cellText(value: unknown): string {
  if (value instanceof Date) return value.toISOString().slice(0, 10);
  return value === null || value === undefined ? '' : String(value).trim();
}
