import { queryOptions } from '@tanstack/react-query';
import type { TFunction } from 'i18next';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { get, post } from '../request';

/** Follow-up calls that were promised by staff or planned by the company's rules. */

export interface FollowUp {
  id: number;
  contact_id: number | null;
  order_id: number | null;
  due_at: string | null;
  reason: string | null;
  /** `open` until the call is completed. */
  status: string;
  assignee_user: number | null;
  outcome?: string | null;
}

export interface FollowUpFilters {
  due?: string;
  status?: string;
  assignee_user?: number | null;
  due_gte?: string;
  due_lte?: string;
}

export interface FollowUpDashboard {
  pending_open: number;
  due_today: number;
  overdue: number;
  /** True if calls are due or overdue. */
  highlight: boolean;
  button_label_bn?: string | null;
}

/** How many calls ended in an order. */
export interface BookingRateReport {
  report: string;
  completed_total: number;
  order_created: number;
  booking_rate_pct: number | string;
  by_outcome: Record<string, number>;
}

const FOLLOW_UPS = '/api/v1/follow-ups/';

export const createFollowUp = (followUp: { due_at: string; contact_id: number; reason: string }) =>
  post<FollowUp>(FOLLOW_UPS, followUp);
export const listFollowUps = (filters: FollowUpFilters = {}) =>
  get<FollowUp[]>(
    FOLLOW_UPS +
      buildQuery({
        due: whenSet(filters.due),
        status: whenSet(filters.status),
        assignee_user: whenNotNull(filters.assignee_user),
        due_gte: whenSet(filters.due_gte),
        due_lte: whenSet(filters.due_lte),
      }),
  );
export const getFollowUpDashboard = () => get<FollowUpDashboard>(`${FOLLOW_UPS}dashboard/`);
export const getFollowUpBookingRate = ({ from, to }: { from?: string; to?: string } = {}) =>
  get<BookingRateReport>(
    `/api/v1/reports/follow-up-booking-rate/${buildQuery({ from: whenSet(from), to: whenSet(to) })}`,
  );

const followUpKey = (...part: string[]) => ['followups', ...part];
export const followUpQueries = {
  /** Open follow-ups. `due` is one of `FOLLOW_UP_DUE_FILTERS`. */
  open: (due: string) =>
    queryOptions({
      queryKey: followUpKey('list', due, 'open'),
      queryFn: () => listFollowUps({ due: due === 'all' ? '' : due, status: 'open' }),
    }),
  dashboard: () => queryOptions({ queryKey: followUpKey('dashboard'), queryFn: getFollowUpDashboard }),
  bookingRate: ({ from, to }: { from: string; to: string }) =>
    queryOptions({
      queryKey: followUpKey('booking-rate', from, to),
      queryFn: () => getFollowUpBookingRate({ from, to }),
    }),
};

const touchedByFollowUp = () => [followUpKey()];
export const followUpChanges = {
  complete: defineChange({
    send: ({ id, ...result }: { id: number; outcome: string; result_order_id?: number }) =>
      post(`${FOLLOW_UPS}${id}/complete/`, result),
    invalidates: touchedByFollowUp,
    async retry({ id, outcome }) {
      const now = (await listFollowUps()).find((one) => one.id === id);
      // A colleague may have completed it with a different outcome.
      return (now?.status !== 'open' && (now?.outcome ?? outcome) === outcome) || undefined;
    },
  }),
  reschedule: defineChange({
    send: ({ id, dueAt }: { id: number; dueAt: string }) =>
      post(`${FOLLOW_UPS}${id}/reschedule/`, { due_at: dueAt }),
    invalidates: touchedByFollowUp,
    retry: 'idempotent',
  }),
};

/** Labelled `followups.due.<filter>`; `all` sends no filter. */
export const FOLLOW_UP_DUE_FILTERS = ['all', 'today', 'tomorrow', 'this_week', 'overdue'] as const;
/** The outcomes of a call; labelled `followups.outcomes.<outcome>`. */
export const FOLLOW_UP_OUTCOMES = [
  'connected',
  'no_answer',
  'order_created',
  'diverted',
  'cancelled',
] as const;
export const followUpStatusColor = colorsOf({ open: 'blue', done: 'teal', rescheduled: 'yellow' });

const POST_DELIVERY_PREFIX = 'upsell_post_delivery_';

export function formatFollowUpReason(reason: string | null | undefined, t: TFunction): string {
  if (!reason?.startsWith(POST_DELIVERY_PREFIX)) return reason || '—';
  return t('upsellStatus.cadenceReason', { step: reason.slice(POST_DELIVERY_PREFIX.length) });
}
