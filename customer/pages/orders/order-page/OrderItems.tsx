import { Card, Title } from '@mantine/core';
import type { PortalOrder } from '../../../api/orders';
import { ProductPicture } from '../shared/ProductPicture';
import classes from './OrderItems.module.css';

export const OrderItems = ({ items }: { items: PortalOrder['line_items'] }) => (
  <Card data-testid="order-line-items">
    <Title order={2}>Items</Title>
    <ul className={classes.items}>
      {items.map(({ name, qty, image }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines of an order have nothing else of their own
        <li key={index} className={classes.item}>
          {image && <ProductPicture address={image} />}
          <span className={classes.name}>{name}</span>
          <span className={classes.quantity}>x{Number(qty)}</span>
        </li>
      ))}
    </ul>
  </Card>
);
