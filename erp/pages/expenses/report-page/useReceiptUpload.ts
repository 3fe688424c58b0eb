import { notifications } from '@mantine/notifications';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type DuplicateReceiptWarning, expenseChanges } from '../../../api/purchases/expenses';
import { useTranslation } from '../../../frame/useTranslation';

/** Uploads a receipt, which the service reads into a line. After a failure, the file is kept for a retry. */
export function useReceiptUpload(onWarnings: (warnings: readonly DuplicateReceiptWarning[]) => void) {
  const { t } = useTranslation();
  return useChange(expenseChanges.uploadExpenseReceiptOcr, {
    onDone({ line_id, duplicate_warnings }) {
      const warnings = duplicate_warnings ?? [];
      onWarnings(warnings);
      showSuccessToast(`OCR লাইন #${line_id} যোগ হয়েছে`);
      if (warnings.length === 0) return;
      notifications.show({
        color: 'orange',
        title: t('common.expense.duplicateAlert.title'),
        message: t('common.expense.duplicateAlert.message', { count: warnings.length }),
      });
    },
  });
}

export type ReceiptUpload = ReturnType<typeof useReceiptUpload>;
