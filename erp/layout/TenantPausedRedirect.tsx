import { useEffect } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { onTenantPaused, openReactivationPage } from '../frame/pause';

/** Redirects every page to the reactivation page once the business is paused. */
export function TenantPausedRedirect() {
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const isOutside = pathname.startsWith('/auth') || pathname.startsWith('/reactivate');
  useEffect(() => {
    if (isOutside) return;
    return onTenantPaused(() => openReactivationPage(navigate));
  }, [isOutside, navigate]);
  return null;
}
