import { type QueryKey, useQueryClient } from '@tanstack/react-query';
import { orderKeys } from '../../api/orders';

/**
 * Reads the order again, with its history and notes, which lie under its key, and what else a change has touched.
 * A change that waits for this keeps its button busy until the page shows what came of it.
 */
export function useOrderRefresh(orderId: number) {
  const queryClient = useQueryClient();
  return (...touched: QueryKey[]) =>
    Promise.all(
      [orderKeys.detail(orderId), ...touched].map((queryKey) => queryClient.invalidateQueries({ queryKey })),
    );
}
