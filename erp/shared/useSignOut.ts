import { notifications } from '@mantine/notifications';
import { useNavigate } from 'react-router';
import { leaveSlips } from '../../common/office/form/useSlips';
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
  return () => leaveSlips(leave, t('common.logout'));
}
