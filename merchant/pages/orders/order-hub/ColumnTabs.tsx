import IconArchive from '@tabler/icons-react/icons/IconArchive';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { useTranslation } from 'react-i18next';
import { Sortable } from '../../../../common/office/table/Sortable';
import type { DuplicatesScope } from '../../../api/orders/orderWorkflows';
import { BoardTabs } from '../../../shared/table/BoardTabs';
import classes from '../../../shared/table/boardTabs.module.css';
import { selectedColumn } from './hubView';
import { useOrderHubContext } from './OrderHubProvider';
import { WorkflowColumnTab } from './WorkflowColumnTab';

export interface ColumnActions {
  editMode: boolean;
  canManage: boolean;
  onEdit: (columnKey: string) => void;
  onOpenBin: () => void;
  onReorder: (columnKeys: string[]) => void;
  onShowDuplicates: (columnKey: string, scope: DuplicatesScope) => void;
}

/** The columns of the workflow as tabs; managers may put them in another order. */
export function ColumnTabs({ onOpenBin, onReorder, ...tab }: ColumnActions) {
  const { t } = useTranslation();
  const { view, change, reload, columns, board } = useOrderHubContext();
  const { workflow, recycled } = view;
  const opened = recycled ? 'recycled' : selectedColumn(view);

  const canReorder = tab.editMode && tab.canManage;
  const columnTabs = columns.map((column) => (
    <WorkflowColumnTab
      key={column.column_key}
      column={column}
      active={column.column_key === opened}
      recycled={recycled}
      onSelect={(key) => (key === opened ? reload() : change({ column: key }))}
      {...tab}
    />
  ));

  return (
    <BoardTabs
      label={t('orders.status')}
      current={`${workflow} ${opened}`}
      isLoading={board.isPending}
      error={board.data ? null : board.error}
      onRetry={() => void board.refetch()}
    >
      {canReorder ? (
        <Sortable
          ids={columns.map(({ column_key: key }) => key)}
          direction="horizontal"
          onReorder={onReorder}
        >
          {columnTabs}
        </Sortable>
      ) : (
        columnTabs
      )}
      {canReorder && (
        <button type="button" className={classes.tab} onClick={onOpenBin}>
          <IconArchive size={16} stroke={1.6} />
          {t('orders.columnRecycleBin')}
        </button>
      )}
      {workflow === 'raw' && (
        <button
          type="button"
          className={classes.tab}
          aria-current={recycled || undefined}
          onClick={() => change({ recycled: !recycled })}
        >
          <IconTrash size={16} stroke={1.6} />
          {t('orders.recycleBin')}
        </button>
      )}
    </BoardTabs>
  );
}
