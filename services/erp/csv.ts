/** Banks use different separators. The right one is in nearly every row. */
function separatorOf(rows: readonly string[]): string {
  const rowsWith = (separator: string) => rows.filter((row) => row.includes(separator)).length;
  return [';', '\t', ','].reduce((best, separator) =>
    rowsWith(separator) > rowsWith(best) ? separator : best,
  );
}

/** Parses CSV into non-empty rows, with the row numbers that a spreadsheet shows. */
export function parseCsv(text: string): { row: number; cells: string[] }[] {
  const plain = text.replace(/^\uFEFF/, '');
  const separator = separatorOf(plain.split(/\r?\n/));
  const cell = new RegExp(`(?:"((?:[^"]|"")*)"|([^${separator}\\r\\n]*))(${separator}|\\r?\\n|$)`, 'g');
  const rows: string[][] = [[]];
  for (const [, quoted, bare = '', end] of plain.matchAll(cell)) {
    rows.at(-1)?.push((quoted?.replaceAll('""', '"') ?? bare).trim());
    if (!end) break;
    if (end !== separator) rows.push([]);
  }
  return rows.map((cells, index) => ({ row: index + 1, cells })).filter(({ cells }) => cells.some(Boolean));
}

/** Detects rows that have too many cells, usually because of an unquoted amount such as 12,500. */
export const hasExtraCells = (headers: readonly string[], cells: readonly string[]): boolean =>
  cells.slice(headers.findLastIndex(Boolean) + 1).some(Boolean);
export const EXTRA_CELLS_MESSAGE =
  'This row has more cells than the first one. Put amounts with commas into quotes.';
