import type { QueryKey } from '@tanstack/react-query';
import { InvalidInputError } from '../../common/failures/failureText';
import { always, buildQuery, whenSet } from '../../common/office/calls/query';
import { readNumber } from '../../common/values/readNumber';
import { openCompanyId } from '../frame/session';
import { t } from '../frame/useTranslation';
import { dayError, readDay } from './readDay';
import { get } from './request';

/** Helpers for requests that concern the company that is currently open. */

type Parameters = Record<string, string | undefined>;

/** Query string with the open company. */
export const companyQueryString = (parameters: Parameters = {}): string =>
  buildQuery({ company_id: always(openCompanyId()), ...parameters });

/** Request body with the open company. */
export const withCompanyId = <Body extends object>(body?: Body): Body & { company_id: number | null } =>
  ({ ...body, company_id: openCompanyId() }) as Body & { company_id: number | null };

/**
 * The same for uploads, without undefined fields. Files come last, so that the service can read the company before
 * they have arrived.
 */
export function companyFormData(fields: Record<string, File | string | number | undefined>): FormData {
  const form = new FormData();
  const all: typeof fields = { company_id: openCompanyId() ?? undefined, ...fields };
  for (const [name, value] of Object.entries(all)) {
    if (value !== undefined) form.set(name, value instanceof File ? value : String(value));
  }
  return form;
}

/** Some endpoints return an array, others an object with `results`. */
export async function getList<Row>(path: string): Promise<Row[]> {
  const response = await get<Row[] | { results: Row[] }>(path);
  return Array.isArray(response) ? response : response.results;
}

/** Parses a date for a query. Throws if it is invalid: without the parameter, the response would cover other days. */
export function dayParameter(typed = ''): string | undefined {
  const day = readDay(typed);
  if (day === null) throw new InvalidInputError(t(dayError(typed)));
  return whenSet(day);
}

/** Dates such as 2025-03-01, both inclusive. */
export interface DateRange {
  date_from?: string | undefined;
  date_to?: string | undefined;
}
/** Whether the range ends before it begins. */
export function isReversedRange({ date_from = '', date_to = '' }: DateRange): boolean {
  const [from, to] = [readDay(date_from), readDay(date_to)];
  return Boolean(from && to && from > to);
}
export function rangeParameters({ date_from, date_to }: DateRange): Parameters {
  const range = { date_from: dayParameter(date_from), date_to: dayParameter(date_to) };
  if (isReversedRange(range)) throw new InvalidInputError(t('office.turnedRange'));
  return range;
}

export function amountParameter(typed = ''): string | undefined {
  const { digits } = readNumber(typed);
  if (digits === undefined) throw new InvalidInputError(t('common.validation.invalidAmount'));
  return whenSet(digits);
}

/** Queries calculated from the journal, to be invalidated after each posting. */
export const LEDGER_QUERY_KEYS: readonly QueryKey[] = [
  ['accounts'],
  ['report'],
  ['dashboard'],
  ['bank-unmatched-jl'],
];

/** The same for invoices and receipts, including the queries above. */
export const RECEIVABLES_QUERY_KEYS: readonly QueryKey[] = [
  ['ar-aging'],
  ['ar-statement'],
  ['ar-dunning'],
  ...LEDGER_QUERY_KEYS,
];

/** Whether a total equals the sum of its lines, apart from floating point errors. */
export const isAlmostEqual = (total: string, sum: number) => Math.abs(Number(total) - sum) < 0.01;

/** How many documents a run has posted; null if an earlier attempt may have posted them. */
export interface RunResult {
  posted_count: number | null;
}
type Run<Input> = (input: Input) => Promise<RunResult>;
/**
 * For runs that never post anything twice: after a lost response the run is sent again. If it finds nothing to post,
 * the first attempt has probably posted everything.
 */
export const idempotentRun = <Input>(send: Run<Input>): { send: Run<Input>; retry: Run<Input> } => ({
  send,
  retry: async (input) => ({ posted_count: (await send(input)).posted_count || null }),
});

/**
 * After a lost response: returns the record if it has one of the expected statuses. Another user may have set a
 * different one.
 */
export const ifStatus = <Row extends { status: string }>(row: Row, ...states: Row['status'][]) =>
  states.includes(row.status) ? row : undefined;
