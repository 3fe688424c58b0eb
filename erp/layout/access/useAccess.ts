import { useQuery } from '@tanstack/react-query';
import { gatewayQueries } from '../../api/administration/gateway';
import { userQueries } from '../../api/administration/users';
import type { Access, Gates } from './shownMenu';

const NONE: Gates = {};

/** Which functions are released to this person. While nobody knows, everything is open. */
export const useFunctionGates = (): Gates => useQuery(gatewayQueries.myFunctions()).data?.functions ?? NONE;

/** What the signed-in person may see. */
export function useAccess(): Access {
  const gates = useFunctionGates();
  const { data: me } = useQuery(gatewayQueries.me());
  // Whoever may read the company's users may manage them.
  const { isSuccess: userAdmin } = useQuery(userQueries.list());
  return { gates, staff: me?.is_platform_staff === true, userAdmin };
}
