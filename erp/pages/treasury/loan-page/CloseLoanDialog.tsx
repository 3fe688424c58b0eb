import { Alert } from '@mantine/core';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type TreasuryLoan, treasuryChanges } from '../../../api/treasury/treasury';
import { useTranslation } from '../../../frame/useTranslation';
import { ConfirmDialog } from '../../../shared/ConfirmDialog';
import type { LoanDialogProps } from '../shared/loanDialog';

/** Asks before a loan is closed for good. */
export function CloseLoanDialog({ loan, manage, ...dialog }: LoanDialogProps & { loan: TreasuryLoan }) {
  const { t } = useTranslation();
  const close = useChange(treasuryChanges.closeTreasuryLoan, {
    onDone() {
      showSuccessToast(t('treasury.notifications.closed'));
      dialog.onClose();
    },
    onFailure: manage.noteFailure,
  });
  return (
    <ConfirmDialog
      title={t('treasury.detail.closeModalTitle', { name: loan.name })}
      confirm={t('common.actions.close')}
      change={close}
      input={loan.id}
      {...dialog}
    >
      <Alert color="orange" title={t('treasury.detail.closeWarningTitle')}>
        {t('treasury.detail.closeWarningDescription')}
      </Alert>
    </ConfirmDialog>
  );
}
