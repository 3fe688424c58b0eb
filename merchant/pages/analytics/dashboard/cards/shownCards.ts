import type { DashboardLayoutItem, getMyDashboard } from '../../../../api/figures/dashboards';

type MyDashboard = Awaited<ReturnType<typeof getMyDashboard>>;

/** The cards in the order of the chosen layout; without one, all that the service has a value for. */
export const shownCards = ({ cards, layout }: MyDashboard): DashboardLayoutItem[] =>
  layout.length > 0
    ? layout
    : cards.map(({ id }, place) => ({
        id: `fallback-${id}-${place}`,
        widget_id: `kpi_${id}`,
        col_span: 1,
        config: {},
      }));
