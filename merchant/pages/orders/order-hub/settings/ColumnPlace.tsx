import { Button, Group } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { reorderWorkflowColumns, type WorkflowColumn } from '../../../../api/orderWorkflows';
import { columnKeys } from './columnKeys';
import { moveColumn } from './columnRules';
import { type ColumnPartProps, SettingsPart } from './SettingsPart';

interface ColumnPlaceProps extends ColumnPartProps {
  columns: readonly WorkflowColumn[];
}

/** Moves a column to an earlier or later place on the board. */
export function ColumnPlace({ workflow, column, columns, onFailure }: ColumnPlaceProps) {
  const { t } = useTranslation();
  const { mutate, isPending } = useSentChange(
    (keys: readonly string[]) => reorderWorkflowColumns(workflow, keys),
    {
      touches: columnKeys(workflow),
      onFailure,
      onDone: () => showSuccessToast(t('settings.workflowColumnsReordered')),
    },
  );

  function move(step: 1 | -1) {
    onFailure(null);
    const keys = moveColumn(columns, column.column_key, step);
    if (keys) mutate(keys);
  }

  return (
    <SettingsPart title={t('settings.workflowColumnsOrder')} hint={t('orders.columnConfigReorderHint')}>
      <Group gap="xs">
        <Button disabled={isPending} onClick={() => move(-1)}>
          ↑
        </Button>
        <Button disabled={isPending} onClick={() => move(1)}>
          ↓
        </Button>
      </Group>
    </SettingsPart>
  );
}
