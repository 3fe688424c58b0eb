import { REPORT_KINDS } from '../../../api/books/reports';
import { type DateRange, isReversedRange } from '../../../api/company';
import { monthToDate } from '../../../shared/monthToDate';

/** The selected report and its parameters. They are in the URL, so that Back and a reload restore them. */

export const SHOWN_KINDS = [...REPORT_KINDS, 'items'] as const;
export type ShownKind = (typeof SHOWN_KINDS)[number];

export interface ReportChoice {
  kind: ShownKind;
  /** Either end may be open. */
  range: DateRange;
  /** Kept when another report is opened. */
  partyId: number | null;
  month: number;
  year: number;
}

/** Reads the choice from the URL. Without dates, the range is the current month up to today. */
export function readChoice(address: URLSearchParams, today: string): ReportChoice {
  const hasRange = address.has('date_from') || address.has('date_to');
  const number = (name: string) => Number(address.get(name)) || null;
  return {
    kind: SHOWN_KINDS.find((kind) => kind === address.get('kind')) ?? 'trial_balance',
    range: hasRange
      ? { date_from: address.get('date_from') || undefined, date_to: address.get('date_to') || undefined }
      : monthToDate(today),
    partyId: number('party_id'),
    month: number('month') ?? Number(today.slice(5, 7)),
    year: number('year') ?? Number(today.slice(0, 4)),
  };
}

/**
 * Writes the choice to the URL. Default dates are left out, so that they change after midnight. Open ends are written,
 * to distinguish them from the default range.
 */
export function writeChoice(address: URLSearchParams, changes: Partial<ReportChoice>): URLSearchParams {
  const { kind, range, partyId, month, year } = changes;
  const parameters = {
    kind,
    date_from: range && (range.date_from ?? ''),
    date_to: range && (range.date_to ?? ''),
    party_id: partyId === null ? '' : partyId,
    month,
    year,
  };
  const next = new URLSearchParams(address);
  for (const [name, value] of Object.entries(parameters))
    if (value !== undefined) next.set(name, String(value));
  return next;
}

/** The date of a balance sheet. */
export const balanceDay = ({ date_to }: DateRange, today: string): string => date_to || today;

/**
 * A balance sheet only needs the end date. If that is before the start date, the range changes to the month of the end
 * date, also for the other reports.
 */
export const balanceRange = (next: DateRange, before: DateRange): DateRange =>
  next.date_to && next.date_to !== before.date_to && isReversedRange(next) ? monthToDate(next.date_to) : next;
