import { Stack, Text, Title } from '@mantine/core';
import IconCircleCheck from '@tabler/icons-react/icons/IconCircleCheck';
import IconPackage from '@tabler/icons-react/icons/IconPackage';
import IconTruckDelivery from '@tabler/icons-react/icons/IconTruckDelivery';
import { isActiveStatus } from '../../api/orderStatus';
import { QueryStatus } from '../../shared/QueryStatus';
import { useOrders } from '../../shared/useOrders';
import classes from './DashboardPage.module.css';
import { RecentOrderRow } from './RecentOrderRow';
import { StatCard } from './StatCard';

export default function DashboardPage() {
  const query = useOrders();
  const orders = query.data;
  if (!orders) return <QueryStatus query={query} />;

  const count = (matches: (status: string) => boolean) =>
    orders.filter(({ portal_status }) => matches(portal_status)).length;
  const recent = orders
    .toSorted((one, other) => (other.placed_at ?? '').localeCompare(one.placed_at ?? ''))
    .slice(0, 5);
  return (
    <>
      <Title order={1}>Dashboard</Title>
      <div className={classes.stats}>
        <StatCard label="Total orders" value={orders.length} icon={IconPackage} color="teal" />
        <StatCard label="Active" value={count(isActiveStatus)} icon={IconTruckDelivery} color="blue" />
        <StatCard
          label="Delivered"
          value={count((status) => status === 'delivered')}
          icon={IconCircleCheck}
          color="brimGreen"
        />
      </div>
      <Title order={2} mb="sm">
        Recent orders
      </Title>
      {recent.length === 0 && (
        <Text c="dimmed">No orders yet. Orders you place with Brimvale merchants will show up here.</Text>
      )}
      <Stack gap="xs">
        {recent.map((order) => (
          <RecentOrderRow key={order.id} order={order} />
        ))}
      </Stack>
    </>
  );
}
