import { Stack } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { SideDrawer } from '../../../../../common/office/SideDrawer';
import { workflowColumnLabel } from '../../../../api/orders/orderLabels';
import type { WorkflowCode } from '../../../../api/orders/orders';
import type { WorkflowColumn } from '../../../../api/orders/orderWorkflows';
import { ColumnList } from './ColumnList';
import { ColumnSettings } from './ColumnSettings';
import type { ColumnPermissions } from './columnRules';

interface WorkflowColumnDrawerProps extends ColumnPermissions {
  opened: boolean;
  onClose: () => void;
  workflow: WorkflowCode;
  /** The column to configure; null when the workflow has no such column. */
  column: WorkflowColumn | null;
  /** All columns of the workflow, in the order of the board. */
  columns: readonly WorkflowColumn[];
  /** Whether to start with the form for a new subbucket of the column `incomplete`. */
  focusNewSubbucket: boolean;
}

/** Settings of a column: its names, position, status, transitions and visibility. */
export default function WorkflowColumnDrawer(props: WorkflowColumnDrawerProps) {
  const { opened, onClose, column, ...settings } = props;
  const { t } = useTranslation();
  const [picked, setPicked] = useState(column);
  const chosen = picked ?? column;
  // A column that was just hidden is no longer in the list, but is shown until the drawer is closed.
  const current = props.columns.find(({ column_key }) => column_key === chosen?.column_key) ?? chosen;
  return (
    <SideDrawer
      opened={opened}
      onClose={onClose}
      title={
        current
          ? t('orders.columnConfigTitle', { label: workflowColumnLabel(current, t) })
          : t('orders.columnConfigTitleFallback')
      }
    >
      {current && (
        <Stack gap="lg">
          <ColumnList columns={props.columns} current={current} onPick={setPicked} />
          <ColumnSettings key={current.column_key} column={current} onHidden={onClose} {...settings} />
        </Stack>
      )}
    </SideDrawer>
  );
}
