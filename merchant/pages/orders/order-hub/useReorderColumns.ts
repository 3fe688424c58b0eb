import { useMutation, useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { errorText } from '../../../../common/office/calls/errorText';
import { showErrorToast, showSuccessToast } from '../../../../common/office/toasts';
import { orderKeys, type WorkflowCode } from '../../../api/orders';
import { reorderWorkflowColumns } from '../../../api/orderWorkflows';

/** Saves a new order of the workflow's columns; the tabs follow when they are read again. */
export function useReorderColumns(workflow: WorkflowCode): (columnKeys: string[]) => void {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const { mutate } = useMutation({
    mutationFn: (columnKeys: string[]) => reorderWorkflowColumns(workflow, columnKeys),
    onSuccess() {
      void queryClient.invalidateQueries({ queryKey: orderKeys.workflowColumns(workflow) });
      showSuccessToast(t('settings.workflowColumnsReordered'));
    },
    onError: (error) => showErrorToast(errorText(error)),
  });
  return mutate;
}
