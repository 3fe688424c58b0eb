import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { mergeFields } from '../../../common/office/calls/mergeEdit';
import { buildQuery, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { del, get, patch, post } from '../request';
import { type AnalyticsKpis, type AnalyticsPeriod, allAnalyticsKey } from './analytics';

/** Dashboards made of the service's widgets, for a single user or a role. */

export const WIDGET_CATEGORIES = ['kpi', 'table', 'chart', 'report'] as const;

export interface DashboardWidget {
  /** Starts with `kpi_` for widgets that show a single figure. */
  widget_id: string;
  title_key: string;
  category: (typeof WIDGET_CATEGORIES)[number];
  /** The report that provides the data; null means the overview. */
  data_source: 'overview' | 'orders_by_source_status' | 'products' | 'operations' | 'customers_team' | null;
  data_config?: { subtab?: string; kpi_key?: string } | null;
  /** Width in columns; the canvas has four. */
  default_col_span: number;
  min_col_span?: number;
  max_col_span?: number;
}

export interface DashboardLayoutItem {
  id: string;
  widget_id: string;
  col_span: number;
  config: object;
}

export interface LayoutFields {
  name: string;
  layout: DashboardLayoutItem[];
}

/** A layout as it was when opened, and with the user's changes. */
export interface LayoutEdit {
  /** Undefined for a new layout. */
  id: number | undefined;
  /** The role that the template is for; null for the user's own layout. */
  role: string | null;
  opened: LayoutFields;
  edited: LayoutFields;
}

export interface DashboardLayout extends LayoutFields {
  id: number;
  /** Only set on templates for a role. */
  role_code?: string;
}

export interface MyDashboardCard {
  id: string;
  label?: string | null;
  value?: number | string | null;
  change_pct?: number | null;
  previous_value?: number | string | null;
  direction?: string | null;
}

interface MyDashboardView extends AnalyticsPeriod {
  compare?: 'previous_period' | undefined;
  saved_view_id?: number | null;
}

const ANALYTICS = '/api/v1/analytics/';
const LAYOUTS = `${ANALYTICS}dashboard-layouts/`;
const TEMPLATES = `${LAYOUTS}role-templates/`;

export const getMyDashboard = (view: MyDashboardView = {}) =>
  get<{ cards: MyDashboardCard[]; layout: DashboardLayoutItem[] }>(
    `${ANALYTICS}my-dashboard/${buildQuery({
      from: whenSet(view.from),
      to: whenSet(view.to),
      compare: whenSet(view.compare),
      saved_view_id: whenNotNull(view.saved_view_id),
    })}`,
  );
export const listDashboardWidgets = () =>
  get<{ widgets: DashboardWidget[] }>(`${ANALYTICS}dashboard-widgets/`);

export const listDashboardLayouts = () => get<{ layouts: DashboardLayout[] }>(LAYOUTS);
export const listRoleTemplates = (roleCode?: string) =>
  get<{ layouts: DashboardLayout[] }>(`${TEMPLATES}${buildQuery({ role_code: whenSet(roleCode) })}`);

const DASHBOARD_KEY = [...allAnalyticsKey, 'dashboard'];
const LAYOUTS_KEY = [...DASHBOARD_KEY, 'layouts'];
const TEMPLATES_KEY = [...DASHBOARD_KEY, 'role-templates'];

export const dashboardQueries = {
  mine: ({ from = '', to = '', compare, saved_view_id }: MyDashboardView) =>
    queryOptions({
      queryKey: [...allAnalyticsKey, 'my-dashboard', from, to, compare ?? 'off', saved_view_id ?? ''],
      queryFn: () => getMyDashboard({ from, to, compare, saved_view_id: saved_view_id ?? null }),
    }),
  widgets: () => queryOptions({ queryKey: [...DASHBOARD_KEY, 'widgets'], queryFn: listDashboardWidgets }),
  layouts: () => queryOptions({ queryKey: LAYOUTS_KEY, queryFn: listDashboardLayouts }),
  roleTemplates: (role: string) =>
    queryOptions({ queryKey: [...TEMPLATES_KEY, role], queryFn: () => listRoleTemplates(role) }),
};

/** Serialized, so that reordering the cards counts as a change. */
const toRequestFields = ({ name, layout }: LayoutFields) => ({ name, layout: JSON.stringify(layout) });

/** Several users may edit a role's template at the same time, or one user the same layout on two devices. */
function mergeLayouts(
  { opened, edited }: Pick<LayoutEdit, 'opened' | 'edited'>,
  now?: LayoutFields,
): LayoutFields {
  const edit = { opened: toRequestFields(opened), edited: toRequestFields(edited) };
  const { name, layout } = mergeFields(edit, now && toRequestFields(now));
  return { name, layout: JSON.parse(layout) };
}

const pathOf = (role: string | null) => (role === null ? LAYOUTS : TEMPLATES);
const layoutsOf = async (role: string | null) =>
  (await (role === null ? listDashboardLayouts() : listRoleTemplates(role))).layouts;

export const dashboardChanges = {
  save: defineChange({
    async send({ id, role, ...edit }: LayoutEdit) {
      const owner = role === null ? {} : { role_code: role };
      if (id === undefined) return post<DashboardLayout>(pathOf(role), { ...edit.edited, ...owner });
      const stored = (await layoutsOf(role)).find((one) => one.id === id);
      return patch<DashboardLayout>(`${pathOf(role)}${id}/`, { ...mergeLayouts(edit, stored), ...owner });
    },
    invalidates: () => [allAnalyticsKey],
    retry: newIn(
      ({ role }: LayoutEdit) => layoutsOf(role),
      (row, { id, edited }) => id === undefined && containsValues(row, edited),
    ),
  }),
  remove: defineChange({
    send: ({ id, role }: Pick<DashboardLayout, 'id'> & Pick<LayoutEdit, 'role'>) =>
      del(`${pathOf(role)}${id}/`),
    invalidates: () => [allAnalyticsKey],
    retry: 'idempotent',
  }),
};

export const TEMPLATE_ROLE_OPTIONS = [
  { value: 'founder', label: 'Founder' },
  { value: 'admin', label: 'Admin' },
  { value: 'agent', label: 'Agent' },
  { value: 'ops', label: 'Ops' },
];

export const DEFAULT_PERSONAL_WIDGETS = ['kpi_total_orders', 'kpi_revenue', 'kpi_net_profit', 'kpi_ad_spend'];

const MANAGER_WIDGETS = [
  'kpi_total_orders',
  'kpi_revenue',
  'kpi_net_profit',
  'kpi_estimated_profit',
  'table_ana02_overview',
  'table_ana04_products',
  'funnel_ana02',
];
/** The initial widgets of a new role template. */
export const ROLE_DEFAULT_WIDGETS: Readonly<Record<string, readonly string[]>> = {
  founder: MANAGER_WIDGETS,
  admin: MANAGER_WIDGETS,
  agent: [
    'kpi_confirmed_orders',
    'kpi_shipped_orders',
    'kpi_delivered_orders',
    'kpi_cancelled_orders',
    'table_ana06_agents',
    'table_ana11_source',
    'table_ana11_status',
  ],
  ops: [
    'kpi_total_orders',
    'kpi_cancelled_orders',
    'kpi_return_orders',
    'kpi_courier_cost',
    'table_ana03_bottleneck',
    'table_ana11_status',
  ],
};

export const newLayoutItem = ({ widget_id, default_col_span }: DashboardWidget): DashboardLayoutItem => ({
  id: `${widget_id}-${Math.random().toString(36).slice(2, 8)}`,
  widget_id,
  col_span: default_col_span,
  config: {},
});

/** A new layout with these widgets. Ids that the service no longer knows are skipped. */
export const newLayout = (widgetIds: readonly string[], widgets: readonly DashboardWidget[]) =>
  widgetIds.flatMap((id) => widgets.filter((widget) => widget.widget_id === id).map(newLayoutItem));

export const stripKpiPrefix = (widgetId: string) => widgetId.replace(/^kpi_/, '');
export const findKpiCard = (cards: readonly MyDashboardCard[], widgetId: string) =>
  cards.find(({ id }) => id === stripKpiPrefix(widgetId));

export function kpiWidgetValue(
  { widget_id, data_config }: Pick<DashboardWidget, 'widget_id' | 'data_config'>,
  kpis: AnalyticsKpis | undefined,
): string | number {
  const key = data_config?.kpi_key ?? widget_id;
  return kpis?.[key as keyof AnalyticsKpis] ?? '-';
}
