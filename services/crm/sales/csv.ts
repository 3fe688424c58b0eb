import { Refusal } from '../../core/refusal';
import { readPhone } from '../phones';

/** Detects the separator by the first line: some spreadsheets write semicolons, and copied cells have tabs. */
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

/** Rows without the empty ones, for callers that don't need row numbers. */
export const readCsv = (text: string): string[][] => csvRows(text).filter(isFilled);

/** Reads a list of recipients, with a phone number and a name on each line below the headings. */
export function readPeople(headings: string, csv: string): { phone: string; name: string }[] {
  const [head = [], ...rows] = readCsv(csv).map((row) => row.map((cell) => cell.trim()));
  if (head.join().toLowerCase() !== headings) {
    throw new Refusal(400, `The first line has to be ${headings}.`, 'invalid_csv');
  }
  return rows.map(([typed = '', name = '']) => {
    const phone = readPhone(typed);
    if (!phone) throw new Refusal(400, `“${name || typed}” has no phone number.`, 'invalid_phone');
    return { phone, name };
  });
}
