import { useQuery } from '@tanstack/react-query';
import { hubQueries } from '../../../api/orders/orderHub';

/** Other orders and form fills of the same contact or phone. */
export const useOrderDuplicates = (orderId: number) =>
  useQuery({
    ...hubQueries.duplicates(orderId),
    enabled: Number.isInteger(orderId) && orderId > 0,
  });
