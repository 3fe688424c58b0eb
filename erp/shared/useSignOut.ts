import { notifications } from '@mantine/notifications';
import { useNavigate } from 'react-router';
import { confirmDiscardingSlips } from '../../common/office/form/useSlips';
import { loginPath } from '../../common/session/logins';
import { useSession } from '../frame/session';
import { t } from '../frame/useTranslation';

/** Signs out: ends the session at the service, and removes the user's data from this device. */
export function useSignOut(): () => void {
  const navigate = useNavigate();
  function leave() {
    // Notifications may contain the user's data.
    notifications.clean();
    useSession.getState().end();
    navigate(loginPath('/auth'), { replace: true });
  }
  return () => confirmDiscardingSlips(leave, t('common.logout'));
}
