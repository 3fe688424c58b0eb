import IconSettings from '@tabler/icons-react/icons/IconSettings';
import { useTranslation } from 'react-i18next';
import { useSortableItem } from '../../../../common/office/table/Sortable';
import { workflowColumnLabel } from '../../../api/orders/orderLabels';
import type { DuplicatesScope, WorkflowColumn } from '../../../api/orders/orderWorkflows';
import { DUPLICATE_DETECTION_FUNCTION_KEY } from '../../../frame/functionKeys';
import { useFunctionAccess } from '../../../frame/Gates';
import { CellBadge } from '../../../shared/cells/CellBadge';
import classes from '../../../shared/table/boardTabs.module.css';

interface WorkflowColumnTabProps {
  column: WorkflowColumn;
  active: boolean;
  recycled: boolean;
  editMode: boolean;
  canManage: boolean;
  onSelect: (columnKey: string) => void;
  onEdit: (columnKey: string) => void;
  onShowDuplicates: (columnKey: string, scope: DuplicatesScope) => void;
}

/** A column of the workflow with the number of its orders. */
export function WorkflowColumnTab(props: WorkflowColumnTabProps) {
  const { column, active, recycled, editMode, canManage, onSelect, onEdit, onShowDuplicates } = props;
  const { column_key: key, count, duplicate_order_count: duplicates = 0 } = column;
  const { t } = useTranslation();
  const { allowed } = useFunctionAccess(DUPLICATE_DETECTION_FUNCTION_KEY);
  const { item, handle, isDragging } = useSortableItem(key, { disabled: !(editMode && canManage) });
  const label = workflowColumnLabel(column, t);
  return (
    <div {...item} className={classes.place} data-dragging={isDragging || undefined}>
      <button
        {...handle}
        type="button"
        className={classes.tab}
        title={label}
        aria-current={active || undefined}
        onClick={() => onSelect(key)}
      >
        <span dir="auto">{label}</span>
        <span className={classes.count}>{count}</span>
      </button>
      {editMode && (
        <button
          type="button"
          className={classes.extra}
          title="Edit column config"
          aria-label={`Edit column config: ${label}`}
          onClick={() => onEdit(key)}
        >
          <IconSettings size={16} stroke={1.6} />
        </button>
      )}
      {!editMode && allowed && !recycled && duplicates > 0 && (
        <button
          type="button"
          className={classes.extra}
          onClick={() => onShowDuplicates(key, key === 'incomplete' ? 'workflow' : 'column')}
        >
          <CellBadge color="orange">{t('orders.duplicateShort', { count: duplicates })}</CellBadge>
        </button>
      )}
    </div>
  );
}
