import { Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { Ltr } from '../../../../../common/office/Ltr';
import { trendColor } from '../../../../api/figures/analyticsDisplay';
import { type DashboardWidget, findKpiCard, type MyDashboardCard } from '../../../../api/figures/dashboards';
import { FigureTile } from '../../shared/FigureTile';
import { useWidgetTitle } from '../../shared/useWidgetTitle';

export interface KpiCardProps {
  widgetId: string;
  cards: readonly MyDashboardCard[];
  widgets: readonly DashboardWidget[];
  isCompared: boolean;
  /** Shown at the end of the label's line in edit mode. */
  controls?: ReactNode;
}

/** A KPI and its change since the previous period. */
export function KpiCard({ widgetId, cards, widgets, isCompared, controls }: KpiCardProps) {
  const titleOf = useWidgetTitle();
  const card = findKpiCard(cards, widgetId);
  const widget = widgets.find(({ widget_id }) => widget_id === widgetId);
  const label = card?.label || (widget ? titleOf(widget) : widgetId);
  return (
    <FigureTile
      label={
        <div style={{ display: 'flex', alignItems: 'center' }}>
          <span style={{ flex: 1, minWidth: 0 }}>{label}</span>
          {controls}
        </div>
      }
      value={card?.value ?? ''}
    >
      {isCompared && card?.change_pct != null && <KpiChange card={card} />}
    </FigureTile>
  );
}

function KpiChange({ card: { direction, change_pct, previous_value } }: { card: MyDashboardCard }) {
  const color = trendColor(direction);
  return (
    <Text
      size="xs"
      ff="'JetBrains Mono', monospace"
      c={color === 'dimmed' ? color : `var(--figure-${color})`}
    >
      <Ltr>{`${direction === 'up' ? '+' : ''}${change_pct}% (${previous_value ?? ''})`}</Ltr>
    </Text>
  );
}
