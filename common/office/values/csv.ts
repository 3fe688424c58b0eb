import { saveBlob } from '../saveBlob';

/** CSV files for spreadsheets. */

export type CsvCell = string | number | null | undefined;
export type CsvRow = readonly CsvCell[];

/** Spreadsheets execute text that begins like a formula; a leading apostrophe prevents that. */
export const guardCsvFormula = (text: string) => (/^[=+@]|^-(?![\d.]*$)/.test(text) ? `'${text}` : text);

export function csvCell(cell: CsvCell): string {
  if (cell == null) return '';
  if (typeof cell === 'number') return String(cell);
  const text = guardCsvFormula(cell);
  return /[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}

export const toCsv = (rows: readonly CsvRow[]) =>
  `${rows.map((row) => row.map(csvCell).join(',')).join('\r\n')}\r\n`;

/** The byte-order mark makes spreadsheets read the file as UTF-8, for Bengali letters. */
export const downloadCsv = (name: string, rows: readonly CsvRow[]) =>
  saveBlob(new Blob([`\uFEFF${toCsv(rows)}`], { type: 'text/csv;charset=utf-8' }), name);
