import type { DashboardLayoutItem, getMyDashboard } from '../../../../api/figures/dashboards';

type MyDashboard = Awaited<ReturnType<typeof getMyDashboard>>;

/** The cards of the selected layout, or all cards of the response if there is no layout. */
export const shownCards = ({ cards, layout }: MyDashboard): DashboardLayoutItem[] =>
  layout.length > 0
    ? layout
    : cards.map(({ id }, index) => ({
        id: `fallback-${id}-${index}`,
        widget_id: `kpi_${id}`,
        col_span: 1,
        config: {},
      }));
