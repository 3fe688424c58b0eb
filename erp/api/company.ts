import type { QueryKey } from '@tanstack/react-query';
import { MistypedError } from '../../common/failures/failureText';
import { always, buildQuery, whenSet } from '../../common/office/calls/query';
import { readNumber } from '../../common/values/readNumber';
import { openCompany } from '../frame/session';
import { t } from '../frame/useTranslation';
import { dayFault, readDay } from './readDay';
import { get } from './request';

/** What the calls have in common that work on the books of the company that is open. */

type Parameters = Record<string, string | undefined>;

/** The query of such a call. */
export const inCompany = (parameters: Parameters = {}): string =>
  buildQuery({ company_id: always(openCompany()), ...parameters });

/** The body of such a call. */
export const forCompany = <Body extends object>(body?: Body): Body & { company_id: number | null } =>
  ({ ...body, company_id: openCompany() }) as Body & { company_id: number | null };

/** The same with files, which come last: a service may read the company while they are on their way. What is absent stays out. */
export function companyForm(fields: Record<string, File | string | number | undefined>): FormData {
  const form = new FormData();
  const all: typeof fields = { company_id: openCompany() ?? undefined, ...fields };
  for (const [name, value] of Object.entries(all)) {
    if (value !== undefined) form.set(name, value instanceof File ? value : String(value));
  }
  return form;
}

/** Some lists come by themselves, others as the results of an answer. */
export async function getList<Row>(path: string): Promise<Row[]> {
  const answer = await get<Row[] | { results: Row[] }>(path);
  return Array.isArray(answer) ? answer : answer.results;
}

/**
 * A day that a call asks for. One that was typed and cannot be read is refused here: without it, the answer would hold
 * other days.
 */
export function dayParameter(typed = ''): string | undefined {
  const day = readDay(typed);
  if (day === null) throw new MistypedError(t(dayFault(typed)));
  return whenSet(day);
}

/** Days, 2025-03-01; both belong to the range. */
export interface DateRange {
  date_from?: string | undefined;
  date_to?: string | undefined;
}
/** Whether it ends before it begins, and so holds nothing. */
export function isTurned({ date_from = '', date_to = '' }: DateRange): boolean {
  const [from, to] = [readDay(date_from), readDay(date_to)];
  return Boolean(from && to && from > to);
}
export function rangeParameters({ date_from, date_to }: DateRange): Parameters {
  const range = { date_from: dayParameter(date_from), date_to: dayParameter(date_to) };
  if (isTurned(range)) throw new MistypedError(t('office.turnedRange'));
  return range;
}

export function amountParameter(typed = ''): string | undefined {
  const { digits } = readNumber(typed);
  if (digits === undefined) throw new MistypedError(t('common.validation.invalidAmount'));
  return whenSet(digits);
}

/** All that is worked out of the journal: it is read again after whatever posts. */
export const BOOKS: readonly QueryKey[] = [['accounts'], ['report'], ['dashboard'], ['bank-unmatched-jl']];

/** The same for all that is worked out of invoices and receipts. */
export const DUES: readonly QueryKey[] = [['ar-aging'], ['ar-statement'], ['ar-dunning'], ...BOOKS];

/** Whether a list's total equals the sum of its lines. Adding numbers leaves tiny errors, which don't count. */
export const isAbout = (total: string, sum: number) => Math.abs(Number(total) - sum) < 0.01;

/** How many documents a run has posted; null where an earlier press may have posted them. */
export interface RunResult {
  posted_count: number | null;
}
type Run<Input> = (input: Input) => Promise<RunResult>;
/**
 * For runs that post what is due, and nothing twice: after a lost answer the run is sent again, and when it finds nothing
 * more, all has been done.
 */
export const runOnce = <Input>(send: Run<Input>): { send: Run<Input>; retry: Run<Input> } => ({
  send,
  retry: async (input) => ({ posted_count: (await send(input)).posted_count || null }),
});

/**
 * After a lost answer: the record, if it has the state to which the step leads. A colleague may have decided otherwise.
 */
export const ifNow = <Row extends { status: string }>(row: Row, ...states: Row['status'][]) =>
  states.includes(row.status) ? row : undefined;
