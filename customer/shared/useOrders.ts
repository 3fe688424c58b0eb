import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { listOrders, type OrderFilters, orderKeys } from '../api/orders';

/** The list for other filters stays on the screen until the new one is there. */
export const useOrders = (filters: OrderFilters = {}) =>
  useQuery({
    queryKey: orderKeys.list(filters),
    queryFn: () => listOrders(filters),
    placeholderData: keepPreviousData,
  });
