import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { staffChanges } from '../../../../api/staff/staff';
import type { StaffMessages } from './useStaffMessages';

/** Changes for the buttons in the rows. Each of them only runs one request at a time for the whole list. */
export function useStaffChanges({ tell, failInRow }: StaffMessages) {
  const { t } = useTranslation();
  return {
    resendInvite: useChange(staffChanges.resendInvite, {
      onDone: () => tell({ success: t('hrm.inviteResent') }),
      onFailure: failInRow,
    }),
    sendPasswordReset: useChange(staffChanges.sendPasswordReset, {
      onDone: ({ email_sent }) =>
        tell({ success: t(email_sent ? 'hrm.passwordResetSent' : 'hrm.passwordResetSendFailed') }),
      onFailure: failInRow,
    }),
    transferOwnership: useChange(staffChanges.transferOwnership, {
      // The rows show the new owner, so only an earlier error has to be removed.
      onDone: () => tell({ error: null }),
      onFailure: failInRow,
    }),
  };
}
