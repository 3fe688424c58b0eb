import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast, toastFailure } from '../../../../common/office/toasts';
import type { WorkflowCode } from '../../../api/orders/orders';
import { columnChanges } from '../../../api/orders/orderWorkflows';

/** Saves a new order of the workflow's columns. The tabs change after the refetch. */
export function useReorderColumns(workflow: WorkflowCode): (columnKeys: string[]) => void {
  const { t } = useTranslation();
  const { press } = useChange(columnChanges.reorder, {
    onDone: () => showSuccessToast(t('settings.workflowColumnsReordered')),
    onFailure: toastFailure,
  });
  return (keys) => press({ workflow, keys });
}
