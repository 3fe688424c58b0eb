import { useLocation, useNavigate } from 'react-router';
import { useSession } from '../../frame/session';
import { placeInMenu } from '../sidebar/menu';

/** Opens the books of another company. A record's page is left for its list: the record is not in those books. */
export function useSwitchCompany(): (id: number) => void {
  const navigate = useNavigate();
  const { pathname } = useLocation();
  return (id) => {
    if (/\/\d+(\/|$)/.test(pathname)) navigate(placeInMenu(pathname)?.to ?? '/', { replace: true });
    useSession.getState().setCompanyId(id);
  };
}
