import { useEffect } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { leaveForReactivation, onTenantPaused } from '../frame/pause';

/** Once its owner has paused the business, every page of it leads to where it is brought back. */
export function TenantPausedRedirect() {
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const isOutside = pathname.startsWith('/auth') || pathname.startsWith('/reactivate');
  useEffect(() => {
    if (isOutside) return;
    return onTenantPaused(() => leaveForReactivation(navigate));
  }, [isOutside, navigate]);
  return null;
}
