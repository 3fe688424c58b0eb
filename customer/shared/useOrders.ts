import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { type OrderFilters, orderQueries } from '../api/orders';

/** Keeps the previous list while the one for new filters loads. */
export const useOrders = (filters: OrderFilters = {}) =>
  useQuery({ ...orderQueries.list(filters), placeholderData: keepPreviousData });
