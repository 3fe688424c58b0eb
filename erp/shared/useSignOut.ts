import { useNavigate } from 'react-router';
import { loginPath } from '../../common/session/logins';
import { useSession } from '../frame/session';

/** The one way out of the ERP: ends the login at the service, and leaves nothing for the next person. */
export function useSignOut(): () => void {
  const navigate = useNavigate();
  return () => {
    useSession.getState().end();
    navigate(loginPath('/auth'), { replace: true });
  };
}
