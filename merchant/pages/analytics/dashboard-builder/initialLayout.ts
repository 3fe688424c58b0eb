import {
  type DashboardLayout,
  type DashboardLayoutItem,
  type DashboardWidget,
  DEFAULT_PERSONAL_WIDGETS,
  newLayout,
  ROLE_DEFAULT_WIDGETS,
} from '../../../api/figures/dashboards';

/** A profile or template as the canvas shows it. It has no id until it is saved. */
export interface WorkingLayout {
  id?: number;
  name: string;
  layout: DashboardLayoutItem[];
}

const toWorkingLayout = ({ id, name, layout }: DashboardLayout): WorkingLayout => ({ id, name, layout });

/** The stored layout, or the default one for a new dashboard. Null until the widgets are loaded. */
export function initialLayout(
  savedLayout: DashboardLayout | undefined,
  widgets: readonly DashboardWidget[],
  defaults: { name: string; role: string | null },
): WorkingLayout | null {
  if (savedLayout) return toWorkingLayout(savedLayout);
  if (widgets.length === 0) return null;
  const widgetIds =
    defaults.role === null ? DEFAULT_PERSONAL_WIDGETS : (ROLE_DEFAULT_WIDGETS[defaults.role] ?? []);
  return { name: defaults.name, layout: newLayout(widgetIds, widgets) };
}
