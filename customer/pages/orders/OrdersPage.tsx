import { Stack, Title } from '@mantine/core';
import { useDebouncedValue } from '@mantine/hooks';
import IconPackage from '@tabler/icons-react/icons/IconPackage';
import { useState } from 'react';
import { latinDigits } from '../../../common/values/latinDigits';
import type { OrderFilters } from '../../api/orders';
import { EmptyNote } from '../../shared/EmptyNote';
import { PageLoader } from '../../shared/PageLoader';
import { QueryStatus } from '../../shared/QueryStatus';
import { useOrders } from '../../shared/useOrders';
import { OrderRow } from './OrderRow';
import { OrderSearch } from './OrderSearch';
import { readSeenOrders } from './shared/seenOrders';

const TYPING_MS = 350;

export default function OrdersPage() {
  const [search, setSearch] = useState('');
  const [chosen, setChosen] = useState<Omit<OrderFilters, 'q'>>({});
  // Numbers may be typed in Bengali digits.
  const asked = latinDigits(search.trim());
  const [q] = useDebouncedValue(asked, TYPING_MS);
  const filters = withoutEmpty({ q, ...chosen });
  const query = useOrders(filters);
  const orders = query.data;
  // False while the list still belongs to the previous search.
  const isAnswered = !query.isPlaceholderData && q === asked;

  if (!orders && Object.keys(filters).length === 0) return <QueryStatus query={query} />;

  const seen = readSeenOrders();
  return (
    <>
      <Title order={1}>My orders</Title>
      <OrderSearch search={search} onSearch={setSearch} filters={chosen} onFilter={setChosen} />
      {!orders && <QueryStatus query={query} />}
      {orders?.length === 0 && !isAnswered && <PageLoader />}
      {orders?.length === 0 && isAnswered && (
        <EmptyNote icon={IconPackage}>
          {Object.keys(filters).length > 0
            ? 'No orders match this search.'
            : 'No orders yet. Orders you place with Brimvale merchants will show up here.'}
        </EmptyNote>
      )}
      <Stack gap="xs" aria-busy={!isAnswered}>
        {orders?.map((order) => (
          <OrderRow key={order.id} order={order} seen={seen} />
        ))}
      </Stack>
    </>
  );
}

const withoutEmpty = (filters: OrderFilters): OrderFilters =>
  Object.fromEntries(Object.entries(filters).filter(([, value]) => value));
