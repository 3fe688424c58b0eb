import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { staffChanges } from '../../../../api/staff/staff';
import type { StaffMessages } from './useStaffMessages';

/** What the buttons in the rows do; one request of each kind runs for the whole list. */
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
      // The rows show the new owner; an earlier failure no longer holds.
      onDone: () => tell({ error: null }),
      onFailure: failInRow,
    }),
  };
}
