/*
 * Gives the caller one function that takes the column keys in their new order, sends them for the
 * given workflow and reports the outcome as a toast. The screen isn't rearranged ahead of the
 * answer.
 */
import { useMutation, useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { orderKeys, type WorkflowCode } from '../../api/orders';
import { reorderWorkflowColumns } from '../../api/orderWorkflows';
import { errorText } from '../../frame/errorText';
import { showErrorToast, showSuccessToast } from '../../shared/toasts';

/** Saves a new order of the workflow's columns; the tabs follow when they are read again. */
export function useReorderColumns(workflow: WorkflowCode): (columnKeys: string[]) => void {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const { mutate } = useMutation({
    mutationFn: (columnKeys: string[]) => reorderWorkflowColumns(workflow, columnKeys),
    onSuccess() {
      // Not awaited, so the toast appears without waiting for the columns to be read again.
      void queryClient.invalidateQueries({ queryKey: orderKeys.workflowColumns(workflow) });
      showSuccessToast(t('settings.workflowColumnsReordered'));
    },
    onError: (error) => showErrorToast(errorText(error)),
  });
  return mutate;
}
