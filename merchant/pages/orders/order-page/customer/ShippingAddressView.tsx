import { SimpleGrid, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { PhoneActions } from '../../../../../common/office/PhoneActions';
import type { Order } from '../../../../api/orders/orders';
import classes from './ShippingAddressView.module.css';

export function ShippingAddressView({ order }: { order: Order }) {
  const { t } = useTranslation();
  return (
    <SimpleGrid w="100%" cols={{ base: 1, sm: 2 }} spacing="sm" verticalSpacing={{ base: 6, sm: 'sm' }}>
      <Fact label={t('orders.searchContactPhone')} wide>
        <PhoneActions phone={order.ship_phone} size="md" />
      </Fact>
      <Fact label={t('orders.shipName')}>{order.ship_name}</Fact>
      <Fact label={t('orders.shipDivision')}>{order.ship_division}</Fact>
      <Fact label={t('orders.shipDistrict')}>{order.ship_district}</Fact>
      <Fact label={t('orders.shipCityCorporation')}>{order.ship_city_corporation}</Fact>
      <Fact label={t('orders.shipThana')}>{order.ship_thana}</Fact>
      <Fact label={t('orders.shipUnion')}>{order.ship_union}</Fact>
      <Fact label={t('orders.shipAddress')} wide>
        {order.ship_address}
      </Fact>
    </SimpleGrid>
  );
}

function Fact({ label, wide, children }: { label: string; wide?: boolean; children: ReactNode }) {
  return (
    <div className={wide ? `${classes.fact} ${classes.wide}` : classes.fact}>
      <Text size="xs" c="dimmed">
        {label}
      </Text>
      <Text component="div" fw={500} dir={typeof children === 'string' ? 'auto' : undefined} w="fit-content">
        {children || '—'}
      </Text>
    </div>
  );
}
