import { type Cell, download, toDelimitedText, workbook } from '../../core/downloads';
import { pdf } from '../../erp/pdf';
import { romanize } from '../../erp/romanize';

/** The rows of a report as a file. */

export type ReportRow = Record<string, string | number | null>;
export type ReportFormat = 'csv' | 'xlsx' | 'pdf';

/** Amounts are strings with decimals, unlike phone numbers. */
const isAmount = (value: ReportRow[string]) => typeof value === 'string' && /^-?\d+\.\d+$/.test(value);
const isNumber = (value: ReportRow[string]) => typeof value === 'number' || isAmount(value);

export async function reportFile(
  title: string,
  name: string,
  rows: readonly ReportRow[],
  format: ReportFormat,
): Promise<Response> {
  const heads = Object.keys(rows[0] ?? {});
  const cells = rows.map((row) => heads.map((head) => row[head] ?? null));
  if (format === 'xlsx') return workbook(name, [heads, ...cells.map((row) => row.map(asCell))]);
  if (format === 'pdf') return download(pdf(title, asLines(heads, cells)), 'application/pdf', name);
  const texts = [heads, ...cells.map((row) => row.map((value) => String(value ?? '')))];
  return download(`\uFEFF${toDelimitedText(texts, ',')}`, 'text/csv;charset=utf-8', name);
}

type Cells = readonly (readonly ReportRow[string][])[];

const asCell = (value: ReportRow[string]): Cell =>
  isNumber(value) ? { value: Number(value), format: isAmount(value) ? '0.00' : '0.##' } : String(value ?? '');

const MAX_CELL_LENGTH = 28;

/** Pads the cells to aligned columns, with numbers on the right. */
function asLines(heads: readonly string[], rows: Cells): string[] {
  const texts = [heads, ...rows].map((row) =>
    row.map((value) => romanize(String(value ?? '')).slice(0, MAX_CELL_LENGTH)),
  );
  const widths = heads.map((_, place) => Math.max(...texts.map((row) => row[place]?.length ?? 0)));
  return texts.map((row) =>
    row
      .map((text, place) => {
        const width = widths[place] ?? 0;
        return isNumber(rows[0]?.[place] ?? null) ? text.padStart(width) : text.padEnd(width);
      })
      .join('  '),
  );
}
