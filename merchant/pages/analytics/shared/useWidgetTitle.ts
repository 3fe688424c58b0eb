import { useTranslation } from 'react-i18next';
import type { DashboardWidget } from '../../../api/dashboards';
import type { TextKey } from '../../../frame/textKey';

/** How a widget is called; one without a name here shows its id. */
export function useWidgetTitle() {
  const { t } = useTranslation();
  return ({ title_key, widget_id }: Pick<DashboardWidget, 'title_key' | 'widget_id'>): string =>
    t(title_key as TextKey, { defaultValue: widget_id });
}
