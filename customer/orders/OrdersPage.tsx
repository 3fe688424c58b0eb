import { Title } from '@mantine/core';
import { useDebouncedValue } from '@mantine/hooks';
import IconPackage from '@tabler/icons-react/icons/IconPackage';
import { useState } from 'react';
import type { OrderFilters } from '../api/orders';
import { EmptyNote } from '../shared/EmptyNote';
import { PageLoader } from '../shared/PageLoader';
import { QueryErrorAlert } from '../shared/QueryErrorAlert';
import { useOrders } from '../shared/useOrders';
import { OrderRow } from './OrderRow';
import { OrderSearch } from './OrderSearch';
import classes from './OrdersPage.module.css';
import { readSeenOrders } from './seenOrders';

const TYPING_MS = 350;

export default function OrdersPage() {
  const [search, setSearch] = useState('');
  const [chosen, setChosen] = useState<Omit<OrderFilters, 'q'>>({});
  const [q] = useDebouncedValue(search.trim(), TYPING_MS);
  const filters = onlySet({ q, ...chosen });
  const { data: orders, error, refetch } = useOrders(filters);
  if (!orders) return error ? <QueryErrorAlert error={error} onRetry={refetch} /> : <PageLoader />;

  const seen = readSeenOrders();
  return (
    <>
      <Title order={1}>My orders</Title>
      <OrderSearch search={search} onSearch={setSearch} filters={chosen} onFilter={setChosen} />
      {orders.length === 0 && (
        <EmptyNote icon={IconPackage}>
          {Object.keys(filters).length > 0
            ? 'No orders match this search.'
            : 'No orders yet. Orders you place with Brimvale merchants will show up here.'}
        </EmptyNote>
      )}
      <div className={classes.rows}>
        {orders.map((order) => (
          <OrderRow key={order.id} order={order} seen={seen} />
        ))}
      </div>
    </>
  );
}

const onlySet = (filters: OrderFilters): OrderFilters =>
  Object.fromEntries(Object.entries(filters).filter(([, value]) => value));
