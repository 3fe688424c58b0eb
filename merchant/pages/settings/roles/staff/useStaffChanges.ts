import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { staffChanges } from '../../../../api/staff/staff';
import type { StaffMessages } from './useStaffMessages';

/** What the buttons in the rows do; one request of each kind runs for the whole list. */
export function useStaffChanges({ tell, fail }: StaffMessages) {
  const { t } = useTranslation();
  return {
    resendInvite: useChange(staffChanges.resendInvite, {
      onDone: () => tell({ success: t('hrm.inviteResent') }),
      onFailure: fail,
    }),
    sendPasswordReset: useChange(staffChanges.sendPasswordReset, {
      onDone: ({ email_sent }) =>
        tell({ success: t(email_sent ? 'hrm.passwordResetSent' : 'hrm.passwordResetSendFailed') }),
      onFailure: fail,
    }),
    transferOwnership: useChange(staffChanges.transferOwnership, { onFailure: fail }),
  };
}
