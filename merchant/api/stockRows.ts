/** Stock lines that come in as pasted or uploaded text. */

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
