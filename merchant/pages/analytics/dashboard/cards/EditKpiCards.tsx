import { Button, Select, TextInput } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../../common/office/PageCard';
import { Sortable } from '../../../../../common/office/table/Sortable';
import {
  type DashboardLayout,
  type DashboardLayoutItem,
  dashboardChanges,
  newLayoutItem,
} from '../../../../api/figures/dashboards';
import { useWidgetTitle } from '../../shared/useWidgetTitle';
import type { KpiCardProps } from './KpiCard';
import classes from './MyDashboardCards.module.css';
import { SortableKpiCard } from './SortableKpiCard';

interface EditKpiCardsProps {
  start: DashboardLayoutItem[];
  /** The saved view to edit; undefined creates a new one. */
  view: DashboardLayout | undefined;
  figures: Omit<KpiCardProps, 'widgetId' | 'controls'>;
  onClose: (saved?: DashboardLayout) => void;
  children: ReactNode;
}

/** Edit mode of the KPI cards: add, remove and reorder them. */
export function EditKpiCards({ start, view, figures, onClose, children }: EditKpiCardsProps) {
  const { t } = useTranslation();
  const titleOf = useWidgetTitle();
  const defaultName = t('analytics.ana01.myLayout');
  // Unedited cards follow the saved view if it changes on another device.
  const record = { name: view?.name ?? defaultName, layout: view?.layout.length ? view.layout : start };
  const form = useRecordForm({
    record,
    change: dashboardChanges.save,
    input: (_, edited) => ({
      id: view?.id,
      role: null,
      opened: record,
      edited: { ...edited, name: edited.name.trim() || defaultName },
    }),
    onSaved: onClose,
  });
  const { layout: items } = form.values;
  const setItems = (layout: DashboardLayoutItem[]) => form.set({ layout });
  const addable = figures.widgets.filter(
    ({ category, widget_id }) => category === 'kpi' && items.every((item) => item.widget_id !== widget_id),
  );

  function add(widgetId: string | null) {
    const widget = addable.find(({ widget_id }) => widget_id === widgetId);
    if (widget) setItems([...items, newLayoutItem(widget)]);
  }

  return (
    <PageCard
      title={t('analytics.ana01.title')}
      end={
        <>
          <TextInput
            w={180}
            size="xs"
            dir="auto"
            aria-label={t('analytics.ana01.layoutName')}
            placeholder={t('analytics.ana01.layoutName')}
            {...form.field('name')}
          />
          <Select
            w={180}
            size="xs"
            aria-label={t('analytics.ana01.addCard')}
            placeholder={t('analytics.ana01.addCard')}
            data={addable.map((widget) => ({ value: widget.widget_id, label: titleOf(widget) }))}
            value={null}
            onChange={add}
          />
          <Button variant="filled" size="xs" loading={form.isPending} onClick={() => form.submit()}>
            {t('analytics.ana01.saveLayout')}
          </Button>
          <Button variant="subtle" size="xs" disabled={form.isPending} onClick={() => onClose()}>
            {t('analytics.ana01.cancel')}
          </Button>
        </>
      }
    >
      {children}
      <FailureAlert error={form.error ?? form.field('layout').error} />
      <Sortable
        direction="grid"
        ids={items.map(({ id }) => id)}
        onReorder={(ids) => setItems(ids.flatMap((id) => items.filter((item) => item.id === id)))}
      >
        <div className={classes.grid}>
          {items.map(({ id, widget_id }) => (
            <SortableKpiCard
              key={id}
              id={id}
              widgetId={widget_id}
              {...figures}
              onRemove={() => setItems(items.filter((item) => item.id !== id))}
            />
          ))}
        </div>
      </Sortable>
    </PageCard>
  );
}
