import { Alert, Badge, Group } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { PriorOrder } from '../../api/orders/orders';
import { useMe } from '../useMe';
import { groupPriorOrders } from './groupPriorOrders';

/** The outcomes of a customer's earlier orders in one line. Renders nothing if there are none. */
export function PriorOrdersStrip({ orders }: { orders: readonly PriorOrder[] }) {
  const { t, i18n } = useTranslation();
  const company = useMe().data?.company_name?.trim();
  const count = orders.length;
  if (count === 0) return null;
  return (
    <Alert color="blue" role="note" p="xs">
      <Group gap={6}>
        <Badge variant="filled" color="#1971c2">
          {company
            ? t('orders.priorOrdersCompanyTitle', { company, count })
            : t('orders.priorOrdersSummaryTitle', { count })}
        </Badge>
        {groupPriorOrders(orders, i18n.language).map((group) => (
          <Badge key={group.status} variant="filled" color={group.color}>
            {group.count} {group.label}
          </Badge>
        ))}
      </Group>
    </Alert>
  );
}
