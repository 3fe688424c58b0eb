import { notifications } from '@mantine/notifications';
import { useNavigate } from 'react-router';
import { openConfirmDialog } from '../../common/office/openConfirmDialog';
import { loginPath } from '../../common/session/logins';
import { useSession } from '../frame/session';
import { t } from '../frame/useTranslation';

/** The one way out of the ERP: ends the login at the service, and leaves nothing for the next person. */
export function useSignOut(): () => void {
  const navigate = useNavigate();
  function leave() {
    // They tell of this person's work.
    notifications.clean();
    useSession.getState().end();
    navigate(loginPath('/auth'), { replace: true });
  }
  return () => {
    // New entries that aren't posted yet are lost by a log-out as by closing the page, about which the browser asks.
    if (window.dispatchEvent(new Event('beforeunload', { cancelable: true }))) leave();
    else
      openConfirmDialog(t('entries.create.notPostedYet'), leave, {
        title: t('entries.create.newTitle'),
        confirm: t('common.logout'),
      });
  };
}
