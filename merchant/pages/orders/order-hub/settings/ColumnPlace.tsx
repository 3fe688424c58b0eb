import { Button, Group } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { columnChanges, type WorkflowColumn } from '../../../../api/orders/orderWorkflows';
import { moveWorkflowColumn } from './columnRules';
import { type ColumnPartProps, SettingsPart } from './SettingsPart';

interface ColumnPlaceProps extends ColumnPartProps {
  columns: readonly WorkflowColumn[];
}

/** Moves a column to an earlier or later place on the board. */
export function ColumnPlace({ workflow, column, columns }: ColumnPlaceProps) {
  const { t } = useTranslation();
  const { press, isPending, error } = useChange(columnChanges.reorder, {
    onDone: () => showSuccessToast(t('settings.workflowColumnsReordered')),
  });

  function move(step: 1 | -1) {
    const keys = moveWorkflowColumn(columns, column.column_key, step);
    if (keys) press({ workflow, keys });
  }

  return (
    <SettingsPart
      error={error}
      title={t('settings.workflowColumnsOrder')}
      hint={t('orders.columnConfigReorderHint')}
    >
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
