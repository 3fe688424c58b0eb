import { useLocation, useNavigate } from 'react-router';
import { useSession } from '../../frame/session';
import { findMenuEntry } from '../sidebar/menu';

/**
 * Switches to another company. From a record's page it redirects to the list, as the other company doesn't have that
 * record. A `company` parameter in the URL is removed, so that the settings page shows the new company.
 */
export function useSwitchCompany(): (id: number) => void {
  const navigate = useNavigate();
  const { pathname, search } = useLocation();
  return (id) => {
    if (/\/\d+(\/|$)/.test(pathname)) navigate(findMenuEntry(pathname)?.to ?? '/', { replace: true });
    else if (new URLSearchParams(search).has('company')) navigate(pathname, { replace: true });
    useSession.getState().setCompanyId(id);
  };
}
