import { DndContext } from '@dnd-kit/core';
import { Button, TextInput } from '@mantine/core';
import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import { type ReactNode, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { useDragSensors } from '../../../../common/office/table/Sortable';
import { analyticsQueries } from '../../../api/figures/analytics';
import {
  type DashboardLayout,
  type DashboardLayoutItem,
  dashboardChanges,
  dashboardQueries,
  newLayoutItem,
} from '../../../api/figures/dashboards';
import { ApplyForm } from '../../../shared/analytics/ApplyForm';
import { RangeFields } from '../../../shared/analytics/RangeFields';
import { isRangeRefused, RangeRefused } from '../../../shared/analytics/refusedRange';
import type { AppliedFields, NO_RANGE } from '../../../shared/analytics/useAppliedFields';
import classes from './Builder.module.css';
import { DashboardCanvas } from './DashboardCanvas';
import { cardOrCanvas, type Dragged, dropOnCanvas } from './dropOnCanvas';
import { initialLayout } from './initialLayout';
import { WidgetLibrary } from './WidgetLibrary';

export interface LayoutEditorProps {
  /** Date range of the cards' figures. */
  range: AppliedFields<typeof NO_RANGE>;
  /** Query of the stored layouts. Saving is disabled until it has loaded. */
  layoutsQuery: UseQueryResult;
  /** The layout to edit; undefined starts a new one. */
  savedLayout: DashboardLayout | undefined;
  newLayout: { name: string; role: string | null };
  onSaved?: (saved: DashboardLayout) => void;
  onRemoved: () => void;
  /** Controls that select the layout to edit. */
  children: ReactNode;
}

/** Edits the name and the cards of a dashboard. */
export function LayoutEditor(props: LayoutEditorProps) {
  const { range, layoutsQuery, savedLayout, newLayout: fresh, onSaved, onRemoved, children } = props;
  const { t } = useTranslation();
  const widgets = useQuery(dashboardQueries.widgets());
  const overview = useQuery(analyticsQueries.overview(range.applied));
  const catalogue = widgets.data?.widgets;
  const { name: defaultName, role } = fresh;
  const opened = useMemo(
    () => initialLayout(savedLayout, catalogue ?? [], { name: defaultName, role }),
    [savedLayout, catalogue, defaultName, role],
  );
  const id = opened?.id;
  const record = { name: opened?.name ?? defaultName, layout: opened?.layout ?? [] };
  const form = useRecordForm({
    record,
    change: dashboardChanges.save,
    input: (_, edited) => ({
      id,
      role,
      opened: record,
      edited: { ...edited, name: edited.name.trim() || defaultName },
    }),
    ...(onSaved && { onSaved }),
  });
  const remove = useChange(dashboardChanges.remove, { onDone: onRemoved });
  const { name, layout } = form.values;
  const setLayout = (next: DashboardLayoutItem[]) => form.set({ layout: next });
  const sensors = useDragSensors();

  const queries = [layoutsQuery, widgets, overview];
  const failed = queries.filter(({ isError }) => isError);
  const isReady = layoutsQuery.isSuccess && widgets.isSuccess;
  const isRefused = isRangeRefused(overview.error);

  return (
    <>
      <div className={classes.toolbar}>
        {children}
        <TextInput
          dir="auto"
          label={t('analytics.builder.profileName')}
          {...form.field('name')}
          {...(!opened && { value: '', disabled: true })}
        />
        <ApplyForm fields={range}>
          <RangeFields {...range} />
        </ApplyForm>
        <div className={classes.saving}>
          {id !== undefined && (
            <Button
              variant="subtle"
              color="red"
              loading={remove.isPending}
              onClick={() =>
                openConfirmDialog(t('analytics.builder.confirmDelete', { name }), () =>
                  remove.press({ id, role }),
                )
              }
            >
              {t('analytics.builder.deleteProfile')}
            </Button>
          )}
          <Button variant="filled" disabled={!isReady} loading={form.isPending} onClick={() => form.submit()}>
            {t('analytics.builder.saveProfile')}
          </Button>
        </div>
      </div>
      <FailureAlert error={form.error ?? form.field('layout').error ?? remove.error} />
      <FailureAlert
        error={failed[0]?.error}
        onRetry={isRefused ? undefined : () => Promise.all(failed.map((query) => query.refetch()))}
      />
      {(layoutsQuery.isLoading || widgets.isLoading) && (
        <ListMessage kind="loading" text={t('analytics.loading')} />
      )}
      {catalogue && isReady && (
        <DndContext
          sensors={sensors}
          collisionDetection={cardOrCanvas}
          onDragEnd={({ active, over }) => {
            if (over) setLayout(dropOnCanvas(layout, active.data.current as Dragged, active.id, over.id));
          }}
        >
          <div className={classes.area}>
            <WidgetLibrary
              widgets={catalogue}
              onAdd={(widget) => setLayout([...layout, newLayoutItem(widget)])}
            />
            {opened && (
              <RangeRefused value>
                <DashboardCanvas
                  layout={layout}
                  widgets={catalogue}
                  kpis={overview.data?.kpis}
                  range={range.applied}
                  onChange={setLayout}
                />
              </RangeRefused>
            )}
          </div>
        </DndContext>
      )}
    </>
  );
}
