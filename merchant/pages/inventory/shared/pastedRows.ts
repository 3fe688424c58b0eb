import { latinDigits } from '../../../../common/latinDigits';
import type { CountRow, OpeningStockRow, TransferRow } from '../../../api/stock/bulkStock';

/** Stock lines that come in as pasted or uploaded text. */

interface Line {
  /** Its number in the text, counted from 1. */
  line: number;
  cells: string[];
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
    .map(({ line, content }) => ({
      line,
      // A comma in a copied cell separates thousands.
      cells: content.split(content.includes('\t') ? '\t' : ',').map((cell) => cell.trim()),
    }));
  const first = lines.findIndex(({ cells: [cell] }) => cell?.toLowerCase() !== 'sku');
  return first < 0 ? [] : lines.slice(first);
}

export const parseDelimitedRows = (text: string): string[][] => readLines(text).map(({ cells }) => cells);

/** Where the rows stand in the text: the service counts them without headings and blank lines. */
export const lineNumbers = (text: string): number[] => readLines(text).map(({ line }) => line);

export const parseCountRows = (text: string): CountRow[] =>
  parseDelimitedRows(text).map(([sku = '', counted_qty = '', lot_no, expiry_date]) => ({
    sku,
    counted_qty: latinDigits(counted_qty),
    ...(lot_no && { lot_no }),
    ...(expiry_date && { expiry_date: latinDigits(expiry_date) }),
  }));

/** A number in the last column, with the rest of it where a comma has cut it: the service says that 1,000 is none. */
const lastNumber = (number: string, next = '') =>
  latinDigits(/^\d{3}(\.\d+)?$/.test(latinDigits(next)) ? `${number},${next}` : number);

export const parseTransferRows = (text: string): TransferRow[] =>
  parseDelimitedRows(text).map(([sku = '', qty = '', next]) => ({ sku, qty: lastNumber(qty, next) }));

export const parseOpeningStockRows = (text: string): OpeningStockRow[] =>
  parseDelimitedRows(text).map(([sku = '', qty = '', unit_cost, next]) => ({
    sku,
    qty: latinDigits(qty),
    unit_cost: lastNumber(unit_cost || '0', next),
  }));
