import { z } from 'zod';
import { addDays, daysBetween } from '../../../../common/values/days';
import { int, text } from '../../../core/fields';
import { notFound } from '../../../core/refusal';
import { type Store, sampleTable } from '../../../core/store';
import { nonEmptyText } from '../../../crm/fields';
import { daysOf, type Range, rangeQuery } from '../../../crm/figures/figures';
import { kpisOf } from '../../../crm/figures/salesReports';
import { crm } from '../../../services';

/** Widgets, and the dashboards that users and roles have put together from them. */

const BASE = '/api/v1/analytics';
const LAYOUTS = `${BASE}/dashboard-layouts`;

/** The key figures by name, each with its title. */
const KPIS = {
  total_orders: 'totalOrders',
  confirmed_orders: 'confirmedOrders',
  shipped_orders: 'shippedOrders',
  delivered_orders: 'deliveredOrders',
  cancelled_orders: 'cancelledOrders',
  return_orders: 'returnOrders',
  revenue: 'revenue',
  net_profit: 'netProfit',
  estimated_profit: 'estimatedProfit',
  ad_spend: 'adSpend',
  courier_cost: 'courierCost',
  pending_cod: 'pendingCod',
} as const;

/** Always reported as flat: clients show "up" in green, although more of these is no success. */
const WITHOUT_TREND = new Set(['cancelled_orders', 'return_orders', 'ad_spend', 'courier_cost']);

const WIDGETS = [
  ...Object.entries(KPIS).map(([key, title]) =>
    widget(`kpi_${key}`, `kpi.${title}`, 'kpi', 'overview', { kpi_key: key }, 1, 2),
  ),
  widget('table_ana02_overview', 'table.ana02Overview', 'table', 'overview', {}, 2),
  widget('table_ana11_source', 'table.ana11Source', 'table', 'orders_by_source_status', {}, 2),
  widget('table_ana11_status', 'table.ana11Status', 'table', 'orders_by_source_status', {}, 2),
  widget('table_ana04_products', 'table.ana04Products', 'table', 'products', {}, 2),
  widget(
    'table_ana03_bottleneck',
    'table.ana03Bottleneck',
    'table',
    'operations',
    { subtab: 'bottleneck' },
    2,
  ),
  widget(
    'table_ana06_agents',
    'table.ana06Agents',
    'table',
    'customers_team',
    { subtab: 'agent_performance' },
    2,
  ),
  widget('funnel_ana02', 'chart.ana02Funnel', 'chart', 'overview', {}, 2),
  // Unknown to the current clients, which have neither a title nor a chart for it.
  widget('courier_cost_by_week', 'chart.courierCostByWeek', 'chart', 'overview', {}, 1),
];

function widget(
  widget_id: string,
  title: string,
  category: 'kpi' | 'table' | 'chart',
  data_source: 'overview' | 'orders_by_source_status' | 'products' | 'operations' | 'customers_team',
  data_config: { subtab?: string; kpi_key?: string },
  default_col_span: number,
  max_col_span = 4,
) {
  const title_key = `analytics.widget.${title}`;
  return {
    widget_id,
    title_key,
    category,
    data_source,
    data_config,
    default_col_span,
    min_col_span: 1,
    max_col_span,
  };
}

const layoutFields = {
  name: nonEmptyText,
  layout: z.array(
    z.strictObject({
      id: text,
      widget_id: text,
      col_span: z.number().int().min(1).max(4),
      config: z.strictObject({}),
    }),
  ),
};

interface Layout {
  id: number;
  name: string;
  layout: { id: string; widget_id: string; col_span: number; config: object }[];
  /** Belongs to one user, or is the template of a role. */
  user_id: number | null;
  role_code: string | null;
}

const layouts = sampleTable((): Layout[] => [
  {
    id: 1,
    name: 'Morning look',
    user_id: 1,
    role_code: null,
    layout: ['kpi_total_orders', 'kpi_revenue', 'kpi_net_profit', 'kpi_pending_cod'].map((widget_id) => ({
      id: `${widget_id}-sample`,
      widget_id,
      col_span: 1,
      config: {},
    })),
  },
]);

const personal = ({ id, name, layout }: Layout) => ({ id, name, layout });
const template = ({ user_id: _, ...rest }: Layout) => rest;

function find(company: Store, id: number, test: (layout: Layout) => boolean): Layout {
  const found = company.get(layouts).find((one) => one.id === id && test(one));
  if (!found) throw notFound('Dashboard');
  return found;
}

function add(company: Store, fields: Omit<Layout, 'id'>): Layout {
  const all = company.get(layouts);
  const created = { id: company.next('dashboard', all.at(-1)?.id), ...fields };
  all.push(created);
  return created;
}

function remove(company: Store, layout: Layout): void {
  const all = company.get(layouts);
  all.splice(all.indexOf(layout), 1);
}

/** The period of the same length right before the range. */
function before(range: Range): Range {
  const { from, to } = daysOf(range);
  return { from: addDays(from, -daysBetween(from, to) - 1), to: addDays(from, -1) };
}

/** KPIs from the template of a role, shown to its members until they choose a view of their own. */
const roleLayout = (company: Store, role: string) =>
  (company.get(layouts).find(({ role_code }) => role_code === role)?.layout ?? []).filter(({ widget_id }) =>
    widget_id.startsWith('kpi_'),
  );

function cards(company: Store, range: Range, compare: boolean) {
  const now = kpisOf(company, range);
  const then = compare ? kpisOf(company, before(range)) : null;
  return (Object.keys(KPIS) as (keyof typeof KPIS)[]).map((id) => {
    if (!then) return { id, value: now[id] };
    const [value, previous] = [Number(now[id]), Number(then[id])];
    return {
      id,
      value: now[id],
      previous_value: then[id],
      change_pct: previous ? Math.round(((value - previous) / Math.abs(previous)) * 1000) / 10 : null,
      direction: WITHOUT_TREND.has(id) || value === previous ? 'flat' : value > previous ? 'up' : 'down',
    };
  });
}

const TEMPLATES = 'action.analytics.manage_role_templates';

export default [
  crm.get(
    `${BASE}/my-dashboard/`,
    {
      permission: 'feature.report',
      query: {
        ...rangeQuery,
        compare: z.literal('previous_period').optional(),
        saved_view_id: int.optional(),
      },
    },
    ({ company, user, query: { compare, saved_view_id, ...range } }) => ({
      cards: cards(company, range, compare !== undefined),
      layout:
        saved_view_id === undefined
          ? roleLayout(company, user.role)
          : find(company, saved_view_id, ({ user_id }) => user_id === user.user_id).layout,
    }),
  ),
  crm.get(`${BASE}/dashboard-widgets/`, { permission: 'feature.report' }, () => ({ widgets: WIDGETS })),

  crm.get(`${LAYOUTS}/`, { permission: 'feature.report' }, ({ company, user }) => ({
    layouts: company
      .get(layouts)
      .filter(({ user_id }) => user_id === user.user_id)
      .map(personal),
  })),
  crm.post(`${LAYOUTS}/`, { permission: 'feature.report', body: layoutFields }, ({ company, user, body }) =>
    personal(add(company, { ...body, user_id: user.user_id, role_code: null })),
  ),
  crm.get(`${LAYOUTS}/:id/`, { permission: 'feature.report' }, ({ company, user, id }) =>
    personal(find(company, id, ({ user_id }) => user_id === user.user_id)),
  ),
  crm.patch(
    `${LAYOUTS}/:id/`,
    { permission: 'feature.report', body: layoutFields },
    ({ company, user, id, body }) =>
      personal(
        Object.assign(
          find(company, id, ({ user_id }) => user_id === user.user_id),
          body,
        ),
      ),
  ),
  crm.delete(`${LAYOUTS}/:id/`, { permission: 'feature.report' }, ({ company, user, id }) =>
    remove(
      company,
      find(company, id, ({ user_id }) => user_id === user.user_id),
    ),
  ),

  crm.get(
    `${LAYOUTS}/role-templates/`,
    { permission: 'feature.report', query: { role_code: text.optional() } },
    ({ company, query }) => ({
      layouts: company
        .get(layouts)
        .filter(({ role_code }) => role_code !== null && (!query.role_code || role_code === query.role_code))
        .map(template),
    }),
  ),
  crm.post(
    `${LAYOUTS}/role-templates/`,
    { permission: TEMPLATES, body: { ...layoutFields, role_code: text } },
    ({ company, body }) => template(add(company, { ...body, user_id: null })),
  ),
  crm.patch(
    `${LAYOUTS}/role-templates/:id/`,
    { permission: TEMPLATES, body: { ...layoutFields, role_code: text } },
    ({ company, id, body }) =>
      template(
        Object.assign(
          find(company, id, ({ role_code }) => role_code !== null),
          body,
        ),
      ),
  ),
  crm.delete(`${LAYOUTS}/role-templates/:id/`, { permission: TEMPLATES }, ({ company, id }) => {
    remove(
      company,
      find(company, id, ({ role_code }) => role_code !== null),
    );
  }),
];
