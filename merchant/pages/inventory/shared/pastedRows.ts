import { latinDigits } from '../../../../common/values/latinDigits';
import { readNumber } from '../../../../common/values/readNumber';
import type { CountRow, OpeningStockRow, TransferRow } from '../../../api/stock/bulkStock';

/** Stock lines that come in as pasted or uploaded text. */

interface Line {
  /** Its number in the text, counted from 1. */
  line: number;
  cells: string[];
  /** Then a comma in a cell separates thousands; without tabs it begins the next cell. */
  hasTabs: boolean;
}

/**
 * Lines of cells between tabs, as a spreadsheet copies them, or between commas; blank lines and headings that begin with
 * `sku` are no rows.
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

/** Where the rows stand in the text: the service counts them without headings and blank lines. */
export const lineNumbers = (text: string): number[] => readLines(text).map(({ line }) => line);

/** Spreadsheets copy 1200 as they show it, mostly as 1,200. What is no number, the service refuses. */
const numberIn = (cell = '') => readNumber(cell).digits ?? latinDigits(cell);

export const parseCountRows = (text: string): CountRow[] =>
  parseDelimitedRows(text).map(([sku = '', counted_qty = '', lot_no, expiry_date]) => ({
    sku,
    counted_qty: numberIn(counted_qty),
    ...(lot_no && { lot_no }),
    ...(expiry_date && { expiry_date: latinDigits(expiry_date) }),
  }));

/** The number in the last column, with the rest of it where a comma has cut it: the service says that 1,000 is none. */
function lastNumber({ cells, hasTabs }: Line, column: number): string {
  const whole = latinDigits(cells.slice(column, column + 2).join());
  return !hasTabs && /^\d{1,3},\d{3}(\.\d+)?$/.test(whole) ? whole : numberIn(cells[column]);
}

export const parseTransferRows = (text: string): TransferRow[] =>
  readLines(text).map((line) => ({ sku: line.cells[0] ?? '', qty: lastNumber(line, 1) }));

export const parseOpeningStockRows = (text: string): OpeningStockRow[] =>
  readLines(text).map((line) => ({
    sku: line.cells[0] ?? '',
    qty: numberIn(line.cells[1]),
    unit_cost: lastNumber(line, 2) || '0',
  }));
