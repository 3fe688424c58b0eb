import { Alert } from '@mantine/core';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { treasuryChanges } from '../../../api/treasury/treasury';
import { useTranslation } from '../../../frame/useTranslation';
import { ConfirmDialog } from '../../../shared/ConfirmDialog';
import type { LoanDialogProps } from './LoanActions';

/** Asks before a loan is closed for good. */
export function CloseLoanDialog({ opened, onClose, loan, manage }: LoanDialogProps) {
  const { t } = useTranslation();
  const close = useChange(treasuryChanges.closeTreasuryLoan, {
    onDone() {
      showSuccessToast(t('treasury.notifications.closed'));
      onClose();
    },
    onFailure: manage.noteFailure,
  });
  return (
    <ConfirmDialog
      title={t('treasury.detail.closeModalTitle', { name: loan.name })}
      confirm={t('common.actions.close')}
      change={close}
      input={loan.id}
      opened={opened}
      onClose={onClose}
    >
      <Alert color="orange" title={t('treasury.detail.closeWarningTitle')}>
        {t('treasury.detail.closeWarningDescription')}
      </Alert>
    </ConfirmDialog>
  );
}
