/** Rows of cells; a quoted cell may hold commas, line breaks and doubled quotes. */
export function csvRows(text: string): string[][] {
  const rows: string[][] = [[]];
  const cells = text.replace(/^\uFEFF/, '').matchAll(/(?:"((?:[^"]|"")*)"|([^",\r\n]*))(,|\r?\n|$)/g);
  for (const [, quoted, plain, end] of cells) {
    rows.at(-1)?.push(quoted?.replaceAll('""', '"') ?? plain ?? '');
    if (end !== ',') rows.push([]);
  }
  return rows;
}

export const isFilled = (row: readonly string[]): boolean => row.some((cell) => cell.trim());

/** For those who don't count the rows: empty ones are skipped. */
export const readCsv = (text: string): string[][] => csvRows(text).filter(isFilled);
