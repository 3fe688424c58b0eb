import { useLocation, useNavigate } from 'react-router';
import { useSession } from '../../frame/session';
import { placeInMenu } from '../sidebar/menu';

/**
 * Opens the books of another company. A record's page is left for its list, as the record is not in those books, and the
 * settings of a company that was chosen there for those of the opened one.
 */
export function useSwitchCompany(): (id: number) => void {
  const navigate = useNavigate();
  const { pathname, search } = useLocation();
  return (id) => {
    if (/\/\d+(\/|$)/.test(pathname)) navigate(placeInMenu(pathname)?.to ?? '/', { replace: true });
    else if (new URLSearchParams(search).has('company')) navigate(pathname, { replace: true });
    useSession.getState().setCompanyId(id);
  };
}
