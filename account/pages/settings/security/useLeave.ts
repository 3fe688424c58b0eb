import { useCallback } from 'react';
import { useAuth } from '../../../frame/AuthProvider';

/**
 * Signs this browser out after the service has ended its login; the route guards then lead to the sign-in page.
 * When signing out fails, the service is asked who is still signed in, since a dead login cannot be left.
 */
export function useLeave(): () => Promise<void> {
  const { logout, refresh } = useAuth();
  return useCallback(() => logout().catch(refresh), [logout, refresh]);
}
