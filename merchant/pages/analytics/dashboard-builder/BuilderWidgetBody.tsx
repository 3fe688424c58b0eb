import { Badge, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import type { AnalyticsKpis, AnalyticsPeriod } from '../../../api/figures/analytics';
import {
  type DashboardLayoutItem,
  type DashboardWidget,
  kpiWidgetValue,
} from '../../../api/figures/dashboards';
import { FigureTile } from '../shared/FigureTile';
import { useWidgetTitle } from '../shared/useWidgetTitle';
import classes from './Builder.module.css';
import { WIDGET_TABLES } from './widgetTables';

interface BuilderWidgetBodyProps {
  item: DashboardLayoutItem;
  /** Undefined if the service no longer offers this widget. */
  widget: DashboardWidget | undefined;
  /** Loaded once for all KPI cards. */
  kpis: AnalyticsKpis | undefined;
  range: AnalyticsPeriod;
}

/** Content of a card. Widgets without a preview here show their title and category. */
export function BuilderWidgetBody({ item, widget, kpis, range }: BuilderWidgetBodyProps) {
  const { t } = useTranslation();
  const titleOf = useWidgetTitle();
  if (!widget) return <Placeholder>{item.widget_id}</Placeholder>;
  if (widget.category === 'kpi') {
    return <FigureTile isPlain label={titleOf(widget)} value={kpiWidgetValue(widget, kpis)} />;
  }
  const Table = WIDGET_TABLES[widget.widget_id];
  if (Table) return <Table title={titleOf(widget)} range={range} />;
  return (
    <Placeholder>
      <Text size="sm" fw={600} c="var(--crm-text)">
        {titleOf(widget)}
      </Text>
      <Badge color="gray">{t(`analytics.builder.category.${widget.category}`)}</Badge>
      <div>{t('analytics.builder.previewInH3b')}</div>
    </Placeholder>
  );
}

const Placeholder = ({ children }: { children: ReactNode }) => (
  <div className={classes.placeholder}>{children}</div>
);
