import { saveBlob } from '../frame/download';

/** Tables that leave as spreadsheet files, and stock lines that come in as pasted or uploaded text. */

export type CsvCell = string | number | null | undefined;
export type CsvRow = readonly CsvCell[];

/** Spreadsheets run a text that begins like a formula; an apostrophe keeps it a text. */
export const guardCsvFormula = (text: string) => (/^[=+@]|^-(?![\d.]*$)/.test(text) ? `'${text}` : text);

export function csvCell(cell: CsvCell): string {
  if (cell == null) return '';
  if (typeof cell === 'number') return String(cell);
  const text = guardCsvFormula(cell);
  return /[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}

export const toCsv = (rows: readonly CsvRow[]) =>
  `${rows.map((row) => row.map(csvCell).join(',')).join('\r\n')}\r\n`;

/** The byte-order mark tells spreadsheets that Bengali letters follow. */
export const downloadCsv = (name: string, rows: readonly CsvRow[]) =>
  saveBlob(new Blob([`\uFEFF${toCsv(rows)}`], { type: 'text/csv;charset=utf-8' }), name);

/** Lines of cells between commas or tabs; blank lines and headings that begin with `sku` are no rows. */
export function parseDelimitedRows(text: string): string[][] {
  const rows = text
    .split(/\r?\n/)
    .filter((line) => line.trim())
    .map((line) => line.split(/[,\t]/).map((cell) => cell.trim()));
  const first = rows.findIndex(([cell]) => cell?.toLowerCase() !== 'sku');
  return first < 0 ? [] : rows.slice(first);
}

export const parseCountRows = (text: string) =>
  parseDelimitedRows(text).map(([sku = '', counted_qty = '', lot_no, expiry_date]) => ({
    sku,
    counted_qty,
    ...(lot_no && { lot_no }),
    ...(expiry_date && { expiry_date }),
  }));

export const parseTransferRows = (text: string) =>
  parseDelimitedRows(text).map(([sku = '', qty = '']) => ({ sku, qty }));

export const parseOpeningStockRows = (text: string) =>
  parseDelimitedRows(text).map(([sku = '', qty = '', unit_cost]) => ({
    sku,
    qty,
    unit_cost: unit_cost || '0',
  }));
