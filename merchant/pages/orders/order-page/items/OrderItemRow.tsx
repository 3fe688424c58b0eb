import { ActionIcon, Badge, Text, Tooltip } from '@mantine/core';
import IconArrowsExchange from '@tabler/icons-react/icons/IconArrowsExchange';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { openConfirmDialog } from '../../../../../common/office/openConfirmDialog';
import { toastFailure } from '../../../../../common/office/toasts';
import { formatAmountTrimmed, formatQuantity } from '../../../../../common/office/values/amounts';
import { type OrderItem, orderChanges } from '../../../../api/orders/orders';
import { resolveMediaUrl } from '../../../../frame/client';
import { ProductThumb } from '../../../../shared/cells/ProductThumb';
import classes from './OrderItemRow.module.css';

interface OrderItemRowProps {
  orderId: number;
  item: OrderItem;
  /** Undefined if the line can't be swapped. */
  onSwap: (() => void) | undefined;
  /** False if the line can't be removed, such as the only one. */
  mayRemove: boolean;
}

export function OrderItemRow({ orderId, item, onSwap, mayRemove }: OrderItemRowProps) {
  const { t } = useTranslation();
  return (
    <div className={classes.row}>
      <ProductThumb src={resolveMediaUrl(item.product_image)} size={40} />
      <div className={classes.name}>
        <Text fw={600} truncate maw="100%" w="fit-content" dir="auto" title={item.item_name}>
          {item.item_name}
        </Text>
        <div className={classes.details}>
          <ItemBadges item={item} />
          <Text c="dimmed">
            <Ltr>
              {formatQuantity(item.qty)} × {formatAmountTrimmed(item.unit_price)}
            </Ltr>
          </Text>
        </div>
      </div>
      <span className={classes.qty}>
        <Ltr>{formatQuantity(item.qty)}</Ltr>
      </span>
      <div className={classes.end}>
        <Text fw={600} c="teal">
          <Ltr>{formatAmountTrimmed(item.line_total)}</Ltr>
        </Text>
        {onSwap && (
          <Tooltip label={t('orders.swapItem')}>
            <ActionIcon aria-label={t('orders.swapItem')} onClick={onSwap}>
              <IconArrowsExchange size={18} stroke={1.6} />
            </ActionIcon>
          </Tooltip>
        )}
        {mayRemove && <RemoveButton orderId={orderId} item={item} />}
      </div>
    </div>
  );
}

function ItemBadges({ item }: { item: OrderItem }) {
  const { t } = useTranslation();
  return (
    <>
      {item.is_cross_sell && <Badge color="teal">{t('orders.badgeCrossSell')}</Badge>}
      {item.is_cross_sell && Number(item.cross_sell_qty) > 0 && (
        <Badge color="teal" variant="outline">
          {t('orders.badgeCrossSellQty', { qty: formatQuantity(item.cross_sell_qty) })}
        </Badge>
      )}
      {item.is_price_override ? (
        <Badge color="orange" variant="filled">
          {t('orders.badgePriceOverride')}
        </Badge>
      ) : (
        item.is_fraud_review && <Badge color="orange">{t('orders.badgeFraudReview')}</Badge>
      )}
    </>
  );
}

function RemoveButton({ orderId, item }: { orderId: number; item: OrderItem }) {
  const { t } = useTranslation();
  const { press, isPending } = useChange(orderChanges.removeItem, {
    onFailure: toastFailure,
  });
  const remove = () => press({ id: orderId, itemId: item.id });
  return (
    <Tooltip label={t('orders.removeItem')}>
      <ActionIcon
        color="red"
        aria-label={t('orders.removeItem')}
        loading={isPending}
        onClick={() => openConfirmDialog(t('orders.confirmRemoveItem', { name: item.item_name }), remove)}
      >
        <IconTrash size={18} stroke={1.6} />
      </ActionIcon>
    </Tooltip>
  );
}
