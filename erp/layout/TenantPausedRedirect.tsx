import { useEffect } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { onTenantPaused } from '../frame/pause';
import { useSession } from '../frame/session';

/** Once its owner has paused the business, every page of it leads to where it is brought back. */
export function TenantPausedRedirect() {
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const isOutside = pathname.startsWith('/auth') || pathname.startsWith('/reactivate');
  useEffect(() => {
    if (isOutside) return;
    return onTenantPaused(() => {
      navigate('/reactivate', { replace: true });
      useSession.getState().logout();
    });
  }, [isOutside, navigate]);
  return null;
}
