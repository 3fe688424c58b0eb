import { REPORT_KINDS } from '../../../api/books/reports';
import { type DateRange, isTurned } from '../../../api/company';
import { monthSoFar } from '../../../shared/monthSoFar';

/** Which report is on show, and of what. It lives in the address, so that Back and a reload find it. */

export const SHOWN_KINDS = [...REPORT_KINDS, 'items'] as const;
export type ShownKind = (typeof SHOWN_KINDS)[number];

export interface ReportChoice {
  kind: ShownKind;
  /** Either end may be open. */
  range: DateRange;
  /** Stays chosen when another report is opened. */
  partyId: number | null;
  month: number;
  year: number;
}

/** Without dates in the address, this month so far. */
export function readChoice(address: URLSearchParams, today: string): ReportChoice {
  const hasRange = address.has('date_from') || address.has('date_to');
  const number = (name: string) => Number(address.get(name)) || null;
  return {
    kind: SHOWN_KINDS.find((kind) => kind === address.get('kind')) ?? 'trial_balance',
    range: hasRange
      ? { date_from: address.get('date_from') || undefined, date_to: address.get('date_to') || undefined }
      : monthSoFar(today),
    partyId: number('party_id'),
    month: number('month') ?? Number(today.slice(5, 7)),
    year: number('year') ?? Number(today.slice(0, 4)),
  };
}

/** Days that nobody has chosen stay out of it, and follow midnight. Open ends are written: they are not the usual range. */
export function writeChoice(address: URLSearchParams, changes: Partial<ReportChoice>): URLSearchParams {
  const { kind, range, partyId, month, year } = changes;
  const written = {
    kind,
    date_from: range && (range.date_from ?? ''),
    date_to: range && (range.date_to ?? ''),
    party_id: partyId === null ? '' : partyId,
    month,
    year,
  };
  const next = new URLSearchParams(address);
  for (const [name, value] of Object.entries(written)) if (value !== undefined) next.set(name, String(value));
  return next;
}

/** A balance sheet is of one day. */
export const balanceDay = ({ date_to }: DateRange, today: string): string => date_to || today;

/** Its last day alone matters: one before the first brings its own month, which the other reports then show, too. */
export const balanceRange = (next: DateRange, before: DateRange): DateRange =>
  next.date_to && next.date_to !== before.date_to && isTurned(next) ? monthSoFar(next.date_to) : next;
