import { useQuery } from '@tanstack/react-query';
import { gatewayQueries } from '../api/gateway';
import type { Gates } from './sidebar/menu';

const NONE: Gates = {};

/** Which functions are released to this person. While nobody knows, everything is open. */
export function useFunctionGates(): Gates {
  return useQuery({ ...gatewayQueries.myFunctions(), retry: false }).data?.functions ?? NONE;
}
