import { z } from 'zod';
import {
  addDays,
  clockOf,
  type Day,
  dayOf,
  momentOf,
  today,
  weekdayOf,
} from '../../../../common/values/days';
import { isDayWithin, minutesAgo } from '../../../core/days';
import { groupBy } from '../../../core/groupBy';
import { outbox } from '../../../core/outbox';
import { notFound } from '../../../core/refusal';
import { type Store, sampleTable } from '../../../core/store';
import { byId } from '../../../crm/byId';
import { email } from '../../../crm/fields';
import { countWithStatus, money, totalValue } from '../../../crm/figures/counts';
import {
  daysOf,
  ordersWithin,
  type Range,
  rangeQuery,
  revenue,
  soldItems,
  wasReturned,
} from '../../../crm/figures/figures';
import { PROFIT_GROUPS, profitReport } from '../../../crm/figures/profitReports';
import { type ReportFormat, type ReportRow, reportFile } from '../../../crm/figures/reportFiles';
import { customers, soldProducts } from '../../../crm/figures/salesReports';
import { couriers } from '../../../crm/orders/couriers';
import { paymentJson, paymentsOf } from '../../../crm/orders/payments';
import { shipments } from '../../../crm/orders/shipments';
import { stockRows } from '../../../crm/stock/stock';
import { warehouses } from '../../../crm/stock/stockSettings';
import { crm } from '../../../services';

/** Tabular reports, shown on screen, downloaded as files or sent by e-mail. */

interface Report {
  formula?: string;
  totals?: Record<string, string | number>;
  rows: ReportRow[];
  /** Set for reports that only know the current state and ignore the requested range. */
  isOfToday?: boolean;
}

const BASE = '/api/v1/analytics/scheduled-reports';

const daily = (
  company: Store,
  range: Range,
  row: (list: ReturnType<typeof ordersWithin>) => ReportRow,
): ReportRow[] =>
  [...groupBy(ordersWithin(company, range), ({ placed_at }) => dayOf(placed_at))]
    .sort(([one], [other]) => (one < other ? -1 : 1))
    .map(([day, list]) => ({ day, ...row(list) }));

const REPORTS: Record<
  string,
  (company: Store, range: Range & { group_by?: (typeof PROFIT_GROUPS)[number] | undefined }) => Report
> = {
  profit: profitReport,
  sales: (company, range) => {
    const figures = (list: ReturnType<typeof ordersWithin>) => ({
      orders: list.length,
      sold: list.filter((order) => soldItems(company, order).length > 0).length,
      revenue: money(revenue(company, list)),
    });
    return { totals: figures(ordersWithin(company, range)), rows: daily(company, range, figures) };
  },
  product: (company, range) => ({ rows: soldProducts(company, range) }),
  customer: (company, range) => ({
    rows: customers(company, range).map(({ repeat, ...customer }) => ({
      ...customer,
      repeat: repeat ? 'yes' : 'no',
    })),
  }),
  courier: (company, range) => {
    const sent = ordersWithin(company, range).flatMap((order) => {
      const [parcel] = company.get(shipments).ofOrder(order.id);
      return parcel ? [{ order, parcel }] : [];
    });
    const rows = [...groupBy(sent, ({ parcel }) => parcel.courier_id)].map(([id, list]) => ({
      courier: company.get(couriers).find((one) => one.id === id)?.display_name ?? '',
      parcels: list.length,
      // The order status, because staff may mark an order delivered before the courier's system does.
      delivered: list.filter(({ order }) => order.status_code === 'delivered').length,
      cod: money(list.reduce((sum, { parcel }) => sum + parcel.cod_amount, 0)),
    }));
    return { totals: { parcels: sent.length }, rows };
  },
  return: (company, range) => ({
    rows: daily(company, range, (list) => {
      const returned = list.filter(wasReturned);
      return {
        returned: returned.length,
        on_the_way_back: countWithStatus(list, 'pending_return'),
        worth: money(totalValue(returned) - revenue(company, returned)),
      };
    }),
  }),
  payment: (company, range) => {
    const { from, to } = daysOf(range);
    const paid = paymentsOf(company)
      .filter(({ received_at }) => isDayWithin(dayOf(received_at), from, to))
      .map(paymentJson);
    const sum = (list: typeof paid) => money(list.reduce((total, one) => total + Number(one.amount), 0));
    return {
      totals: { payments: paid.length, amount: sum(paid) },
      rows: [...groupBy(paid, ({ gateway }) => gateway)].map(([gateway, list]) => ({
        gateway,
        payments: list.length,
        amount: sum(list),
      })),
    };
  },
  warehouse: (company) => ({
    isOfToday: true,
    rows: [...groupBy(stockRows(company), ({ warehouse_id }) => warehouse_id)].map(([id, rows]) => ({
      warehouse: company.get(warehouses).find((one) => one.id === id)?.code ?? '',
      items: rows.length,
      on_hand: rows.reduce((sum, { on_hand }) => sum + on_hand, 0),
      value: money(rows.reduce((sum, row) => sum + row.on_hand * row.avg_unit_cost, 0)),
    })),
  }),
};

const rangeAndGroup = { ...rangeQuery, group_by: z.enum(PROFIT_GROUPS).optional() };

function buildReport(company: Store, code = '', range: Parameters<typeof profitReport>[1]) {
  const build = Object.hasOwn(REPORTS, code) ? REPORTS[code] : undefined;
  if (!build) throw notFound('Report');
  const { formula = null, totals = {}, rows, isOfToday } = build(company, range);
  const { from, to } = daysOf(isOfToday ? { from: today() } : range);
  return { report: code, date_from: from, date_to: to, formula, totals, rows };
}

const exportReport = (
  { report, date_from, date_to, rows }: ReturnType<typeof buildReport>,
  format: ReportFormat,
) =>
  reportFile(
    `${report} ${date_from} - ${date_to}`,
    `${report}_${date_from}_${date_to}.${format}`,
    rows,
    format,
  );

const subscription = {
  report: z.string().refine((code) => Object.hasOwn(REPORTS, code), 'is no report'),
  format: z.enum(['csv', 'xlsx', 'pdf']),
  frequency: z.enum(['daily', 'weekly']),
  recipients: z.array(email).min(1),
  active: z.boolean(),
};
type Subscription = z.output<z.ZodObject<typeof subscription>> & {
  id: number;
  last_run_at: string | null;
  last_run_status: string;
  /** When it was created or last changed. Runs that were due before are skipped. */
  since: string;
};

const subscriptions = sampleTable((): Subscription[] => [
  {
    id: 1,
    report: 'sales',
    format: 'xlsx',
    frequency: 'daily',
    recipients: ['rahima@honey.example'],
    active: true,
    last_run_at: null,
    last_run_status: '',
    since: minutesAgo(30 * 24 * 60),
  },
]);

/** Day of the latest scheduled run. Reports are sent at 7:00, weekly ones on Saturdays. */
function lastScheduledRun(frequency: Subscription['frequency']): Day {
  const now = clockOf(Date.now());
  const day = now.slice(11) < '07:00' ? addDays(today(), -1) : today();
  return frequency === 'daily' ? day : addDays(day, -((weekdayOf(day) + 1) % 7));
}

function send(company: Store, one: Subscription, at: string): void {
  for (const to of one.recipients) {
    company.platform?.get(outbox).send({ channel: 'mail', to, text: `Report: ${one.report}.${one.format}` });
  }
  Object.assign(one, { last_run_at: at, last_run_status: 'ok' });
}

/** Sends the report first if a run is due. */
function subscriptionJson(company: Store, one: Subscription) {
  const turn = lastScheduledRun(one.frequency);
  const due = momentOf(`${turn}T07:00`);
  const isSent = [one.since, one.last_run_at ?? ''].some((time) => Date.parse(time) >= Date.parse(due));
  if (one.active && !isSent) send(company, one, due);
  const { since: _, ...shown } = one;
  const next = addDays(turn, one.frequency === 'daily' ? 1 : 7);
  return { ...shown, next_run_at: one.active ? momentOf(`${next}T07:00`) : null };
}

export default [
  crm.get(
    '/api/v1/reports/classic/:code/',
    { permission: 'feature.report', query: rangeAndGroup },
    ({ company, params, query }) => buildReport(company, params.code, query),
  ),
  ...(['csv', 'xlsx', 'pdf'] as const).map((format) =>
    crm.get(
      `/api/v1/reports/classic/:code/export.${format}`,
      { permission: 'feature.report', query: rangeAndGroup },
      ({ company, params, query }) => exportReport(buildReport(company, params.code, query), format),
    ),
  ),

  crm.get(`${BASE}/`, { permission: 'feature.report' }, ({ company }) => ({
    subscriptions: company.get(subscriptions).map((one) => subscriptionJson(company, one)),
  })),
  crm.post(`${BASE}/`, { permission: 'feature.report', body: subscription }, ({ company, body }) => {
    const all = company.get(subscriptions);
    const id = company.next('report-subscription', all.at(-1)?.id);
    all.push({ ...body, id, last_run_at: null, last_run_status: '', since: minutesAgo(0) });
    return subscriptionJson(company, byId(all, id, 'Subscription'));
  }),
  crm.patch(
    `${BASE}/:id/`,
    { permission: 'feature.report', body: z.strictObject(subscription).partial() },
    ({ company, id, body }) =>
      subscriptionJson(
        company,
        Object.assign(byId(company.get(subscriptions), id, 'Subscription'), body, { since: minutesAgo(0) }),
      ),
  ),
  crm.post(`${BASE}/:id/send-now/`, { permission: 'feature.report' }, ({ company, id }) => {
    const one = byId(company.get(subscriptions), id, 'Subscription');
    send(company, one, minutesAgo(0));
    return subscriptionJson(company, one);
  }),
  crm.delete(`${BASE}/:id/`, { permission: 'feature.report' }, ({ company, id }) => {
    const all = company.get(subscriptions);
    all.splice(all.indexOf(byId(all, id, 'Subscription')), 1);
  }),
];
