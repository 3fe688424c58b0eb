import { useQuery } from '@tanstack/react-query';
import { isBdMobile } from '../../../common/office/values/phones';
import { orderQueries } from '../../api/orders/orders';
import { contactQueries } from '../../api/sales/contacts';

export const MIN_QUERY = 2;
const STALE_TIME_MS = 30_000;

/** Searches for a customer if the text is a mobile number, otherwise for orders. */
export function useHeaderSearch(query: string, open: boolean) {
  const enabled = open && query.length >= MIN_QUERY;
  const byPhone = isBdMobile(query);
  const orders = useQuery({
    ...orderQueries.list({ q: query, page_size: 10, ordering: '-placed_at' }),
    enabled: enabled && !byPhone,
    staleTime: STALE_TIME_MS,
  });
  const customer = useQuery({
    ...contactQueries.byPhone(query),
    enabled: enabled && byPhone,
    staleTime: STALE_TIME_MS,
  });
  const { error, isLoading } = byPhone ? customer : orders;
  return { byPhone, error, isLoading, orders: orders.data?.results, customer: customer.data };
}

export type HeaderSearchResult = ReturnType<typeof useHeaderSearch>;
