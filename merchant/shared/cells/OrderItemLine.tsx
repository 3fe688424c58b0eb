import type { OrderItem } from '../../api/orders/orders';
import { resolveMediaUrl } from '../../frame/client';
import classes from './cells.module.css';
import { ProductThumb } from './ProductThumb';

interface OrderItemLineProps {
  item: OrderItem;
  compact?: boolean;
  showQty?: boolean;
}

const NAME_LENGTH = 30;

/** One line of an order: picture, name, and below it the stock code with the quantity. */
export function OrderItemLine({ item, compact = false, showQty = true }: OrderItemLineProps) {
  const name = item.product_name || item.item_name;
  const sku = item.product_sku ? `SKU: ${item.product_sku}` : '';
  return (
    <span className={classes.item} data-compact={compact || undefined}>
      <ProductThumb src={resolveMediaUrl(item.product_image)} size={compact ? 32 : 40} />
      <span className={classes['item-text']}>
        <span className={`${classes.line} ${classes.typed}`} dir="auto" title={name}>
          {[...name].slice(0, NAME_LENGTH).join('')}
        </span>
        {showQty && (
          <span className={`${classes.dim} ${classes.stock}`} dir="ltr">
            <span>{sku}</span>
            <span>× {item.qty}</span>
          </span>
        )}
      </span>
    </span>
  );
}
