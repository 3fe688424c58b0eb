import { useQuery } from '@tanstack/react-query';
import { getOrderDuplicates, opsQueueKeys } from '../../../api/orderHub';

/** Other orders and form fills of the same contact or phone. */
export const useOrderDuplicates = (orderId: number) =>
  useQuery({
    queryKey: opsQueueKeys.duplicates(orderId),
    queryFn: () => getOrderDuplicates(orderId),
    enabled: Number.isInteger(orderId) && orderId > 0,
  });
