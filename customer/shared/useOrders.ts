import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { type OrderFilters, orderQueries } from '../api/orders';

/** The list for other filters stays on the screen until the new one is there. */
export const useOrders = (filters: OrderFilters = {}) =>
  useQuery({ ...orderQueries.list(filters), placeholderData: keepPreviousData });
