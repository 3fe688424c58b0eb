import { latinDigits } from '../../../../common/values/latinDigits';
import { readNumber } from '../../../../common/values/readNumber';
import type { CountRow, OpeningStockRow, TransferRow } from '../../../api/stock/bulkStock';

/** Parses pasted or uploaded stock lines. */

interface Line {
  /** Line number in the text, starting at 1. */
  line: number;
  cells: string[];
  /** With tabs, commas in a cell are thousands separators; without, they separate the cells. */
  hasTabs: boolean;
}

/**
 * Splits the text into lines of cells, separated by tabs, as copied from a spreadsheet, or by commas. Skips blank
 * lines and headers that start with `sku`.
 */
function readLines(text: string): Line[] {
  const lines = text
    .split(/\r?\n/)
    .map((content, index) => ({ line: index + 1, content }))
    .filter(({ content }) => content.trim())
    .map(({ line, content }) => {
      const hasTabs = content.includes('\t');
      return { line, cells: content.split(hasTabs ? '\t' : ',').map((cell) => cell.trim()), hasTabs };
    });
  const first = lines.findIndex(({ cells: [cell] }) => cell?.toLowerCase() !== 'sku');
  return first < 0 ? [] : lines.slice(first);
}

export const parseDelimitedRows = (text: string): string[][] => readLines(text).map(({ cells }) => cells);

/** Line numbers of the rows, as the service doesn't count headers and blank lines. */
export const lineNumbers = (text: string): number[] => readLines(text).map(({ line }) => line);

/** Spreadsheets copy numbers as displayed, such as 1,200. The service rejects invalid ones. */
const parseNumber = (cell = '') => readNumber(cell).digits ?? latinDigits(cell);

export const parseCountRows = (text: string): CountRow[] =>
  parseDelimitedRows(text).map(([sku = '', counted_qty = '', lot_no, expiry_date]) => ({
    sku,
    counted_qty: parseNumber(counted_qty),
    ...(lot_no && { lot_no }),
    ...(expiry_date && { expiry_date: latinDigits(expiry_date) }),
  }));

/**
 * The number in the last column. A number that was split at its comma, such as 1,000, is joined again, so that the
 * service rejects it instead of reading 1.
 */
function lastNumber({ cells, hasTabs }: Line, column: number): string {
  const joined = latinDigits(cells.slice(column, column + 2).join());
  return !hasTabs && /^\d{1,3},\d{3}(\.\d+)?$/.test(joined) ? joined : parseNumber(cells[column]);
}

export const parseTransferRows = (text: string): TransferRow[] =>
  readLines(text).map((line) => ({ sku: line.cells[0] ?? '', qty: lastNumber(line, 1) }));

export const parseOpeningStockRows = (text: string): OpeningStockRow[] =>
  readLines(text).map((line) => ({
    sku: line.cells[0] ?? '',
    qty: parseNumber(line.cells[1]),
    unit_cost: lastNumber(line, 2) || '0',
  }));
