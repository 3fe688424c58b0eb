import { useTranslation } from 'react-i18next';
import type { DashboardWidget } from '../../../api/figures/dashboards';
import { isTextKey } from '../../../frame/textKey';

/** Translated title of a widget. Falls back to its id. */
export function useWidgetTitle() {
  const { t, i18n } = useTranslation();
  return ({ title_key, widget_id }: Pick<DashboardWidget, 'title_key' | 'widget_id'>): string =>
    isTextKey(title_key, i18n) ? t(title_key) : widget_id;
}
