import { useQuery } from '@tanstack/react-query';
import { gatewayQueries } from '../../api/administration/gateway';
import { userQueries } from '../../api/administration/users';
import type { Access, Gates } from './shownMenu';

const NONE: Gates = {};

/** Which functions are released to the user. Everything is open until they are loaded. */
export const useFunctionGates = (): Gates => useQuery(gatewayQueries.myFunctions()).data?.functions ?? NONE;

/** What the current user may see. */
export function useAccess(): Access {
  const gates = useFunctionGates();
  const { data: me } = useQuery(gatewayQueries.me());
  // Users who may read the list of users may also manage them.
  const { isSuccess: userAdmin } = useQuery(userQueries.list());
  return { gates, staff: me?.is_platform_staff === true, userAdmin };
}
