import { DndContext } from '@dnd-kit/core';
import { Button, TextInput } from '@mantine/core';
import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import { type ReactNode, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';
import type { PressableChange } from '../../../../common/office/calls/useChange';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { useDragSensors } from '../../../../common/office/table/Sortable';
import { analyticsQueries } from '../../../api/figures/analytics';
import {
  type DashboardLayout,
  type DashboardLayoutItem,
  dashboardQueries,
  newLayoutItem,
} from '../../../api/figures/dashboards';
import { ApplyForm } from '../../../shared/analytics/ApplyForm';
import { RangeFields } from '../../../shared/analytics/RangeFields';
import type { AppliedFields, NO_RANGE } from '../../../shared/analytics/useAppliedFields';
import classes from './Builder.module.css';
import { DashboardCanvas } from './DashboardCanvas';
import { cardOrCanvas, type Dragged, dropOnCanvas } from './dropOnCanvas';
import { layoutOnShow, type WorkingLayout } from './layoutOnShow';
import { WidgetLibrary } from './WidgetLibrary';

export interface LayoutEditorProps {
  /** Of the figures on the cards. */
  range: AppliedFields<typeof NO_RANGE>;
  /** Where layouts are kept. Nothing can be saved before it is known what is there. */
  storage: UseQueryResult;
  /** What is on show; without it a new one is begun. */
  stored: DashboardLayout | undefined;
  fresh: { name: string; role: string | null };
  changes: {
    create: Pick<PressableChange<never>, 'isPending' | 'error'>;
    update: Pick<PressableChange<never>, 'isPending' | 'error'>;
    remove: PressableChange<number>;
  };
  onSave: (layout: WorkingLayout) => void;
  /** Chooses what is on show. */
  children: ReactNode;
}

/** A dashboard's name and cards, and what was changed of them since it was opened. */
export function LayoutEditor(props: LayoutEditorProps) {
  const { range, storage, stored, fresh, changes, onSave, children } = props;
  const { t } = useTranslation();
  const widgets = useQuery(dashboardQueries.widgets());
  const overview = useQuery(analyticsQueries.overview(range.applied));
  const catalogue = widgets.data?.widgets;
  const { name: freshName, role } = fresh;
  const opened = useMemo(
    () => layoutOnShow(stored, catalogue ?? [], { name: freshName, role }),
    [stored, catalogue, freshName, role],
  );
  const [edits, setEdits] = useState<Partial<Pick<WorkingLayout, 'name' | 'layout'>>>({});
  const working = opened && { ...opened, ...edits };
  const sensors = useDragSensors();

  const queries = [storage, widgets, overview];
  const failed = queries.filter(({ isError }) => isError);
  const isReady = storage.isSuccess && widgets.isSuccess;
  const setLayout = (layout: DashboardLayoutItem[]) => setEdits({ ...edits, layout });

  function askToDelete({ id, name }: WorkingLayout) {
    const remove = () => id !== undefined && changes.remove.press(id);
    openConfirmDialog(t('analytics.builder.confirmDelete', { name }), remove);
  }

  return (
    <>
      <div className={classes.toolbar}>
        {children}
        <TextInput
          dir="auto"
          label={t('analytics.builder.profileName')}
          value={working?.name ?? ''}
          onChange={(event) => working && setEdits({ ...edits, name: event.currentTarget.value })}
        />
        <ApplyForm fields={range}>
          <RangeFields {...range} />
        </ApplyForm>
        <div className={classes.saving}>
          {working?.id !== undefined && (
            <Button
              variant="subtle"
              color="red"
              loading={changes.remove.isPending}
              onClick={() => askToDelete(working)}
            >
              {t('analytics.builder.deleteProfile')}
            </Button>
          )}
          <Button
            variant="filled"
            disabled={!isReady}
            loading={changes.create.isPending || changes.update.isPending}
            onClick={() => onSave(working ?? { name: freshName, layout: [] })}
          >
            {t('analytics.builder.saveProfile')}
          </Button>
        </div>
      </div>
      <FailureAlert error={changes.create.error ?? changes.update.error ?? changes.remove.error} />
      <FailureAlert
        error={failed[0]?.error}
        onRetry={() => Promise.all(failed.map((query) => query.refetch()))}
      />
      {(storage.isLoading || widgets.isLoading) && (
        <ListMessage kind="loading" text={t('analytics.loading')} />
      )}
      {catalogue && isReady && (
        <DndContext
          sensors={sensors}
          collisionDetection={cardOrCanvas}
          onDragEnd={({ active, over }) => {
            if (!over || !working) return;
            setLayout(dropOnCanvas(working.layout, active.data.current as Dragged, active.id, over.id));
          }}
        >
          <div className={classes.area}>
            <WidgetLibrary
              widgets={catalogue}
              onAdd={(widget) => working && setLayout([...working.layout, newLayoutItem(widget)])}
            />
            {working && (
              <DashboardCanvas
                layout={working.layout}
                widgets={catalogue}
                kpis={overview.data?.kpis}
                range={range.applied}
                onChange={setLayout}
              />
            )}
          </div>
        </DndContext>
      )}
    </>
  );
}
