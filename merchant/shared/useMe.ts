import { useQuery } from '@tanstack/react-query';
import { meQuery } from '../api/account';
import { useAuthStore } from '../frame/session';

/** The signed-in user's record, cached for all components that show it. */
export function useMe() {
  const signedIn = useAuthStore((state) => state.claims !== null);
  return useQuery({ ...meQuery(), enabled: signedIn });
}
