/** What stands between cells, by the first line: spreadsheets of some countries write semicolons, copied cells have tabs. */
function separatorOf(text: string): string {
  const [heading = ''] = text.split('\n', 1);
  const count = (sign: string) => heading.split(sign).length;
  return [',', ';', '\t'].reduce((best, sign) => (count(sign) > count(best) ? sign : best));
}

/** Rows of cells; a quoted cell may hold separators, line breaks and doubled quotes. */
export function csvRows(text: string): string[][] {
  const rows: string[][] = [[]];
  const next = separatorOf(text);
  const cell = `"((?:[^"]|"")*)"|([^"${next}\r\n][^${next}\r\n]*)?`;
  const cells = text.replace(/^\uFEFF/, '').matchAll(new RegExp(`(?:${cell})(${next}|\r?\n|$)`, 'g'));
  for (const [, quoted, plain, end] of cells) {
    rows.at(-1)?.push(quoted?.replaceAll('""', '"') ?? plain ?? '');
    if (end !== next) rows.push([]);
  }
  return rows;
}

export const isFilled = (row: readonly string[]): boolean => row.some((cell) => cell.trim());

/** For those who don't count the rows: empty ones are skipped. */
export const readCsv = (text: string): string[][] => csvRows(text).filter(isFilled);
