/** Banks use different separators. The right one is in nearly every row. */
function separatorOf(rows: readonly string[]): string {
  const most = (sign: string) => rows.filter((row) => row.includes(sign)).length;
  return [';', '\t', ','].reduce((best, sign) => (most(sign) > most(best) ? sign : best));
}

/** Parses CSV into non-empty rows, with the row numbers that a spreadsheet shows. */
export function rowsOfCsv(text: string): { row: number; cells: string[] }[] {
  const plain = text.replace(/^\uFEFF/, '');
  const sign = separatorOf(plain.split(/\r?\n/));
  const cell = new RegExp(`(?:"((?:[^"]|"")*)"|([^${sign}\\r\\n]*))(${sign}|\\r?\\n|$)`, 'g');
  const rows: string[][] = [[]];
  for (const [, quoted, bare = '', end] of plain.matchAll(cell)) {
    rows.at(-1)?.push((quoted?.replaceAll('""', '"') ?? bare).trim());
    if (!end) break;
    if (end !== sign) rows.push([]);
  }
  return rows.map((cells, place) => ({ row: place + 1, cells })).filter(({ cells }) => cells.some(Boolean));
}

/** Detects rows that have too many cells, usually because of an unquoted amount such as 12,500. */
export const moreCellsThan = (headers: readonly string[], cells: readonly string[]): boolean =>
  cells.slice(headers.findLastIndex(Boolean) + 1).some(Boolean);
export const MORE_CELLS = 'This row has more cells than the first one. Put amounts with commas into quotes.';
