import { ActionIcon, Badge, Text, Tooltip } from '@mantine/core';
import IconArrowsExchange from '@tabler/icons-react/icons/IconArrowsExchange';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { openConfirmDialog } from '../../../../../common/office/openConfirmDialog';
import { formatAmountTrimmed, formatQuantity } from '../../../../../common/office/values/amounts';
import { type OrderItem, removeOrderItem } from '../../../../api/orders';
import { resolveMediaUrl } from '../../../../frame/client';
import { ProductThumb } from '../../../../shared/cells/ProductThumb';
import { touchedByItems } from '../touched';
import classes from './OrderItemRow.module.css';

interface OrderItemRowProps {
  orderId: number;
  item: OrderItem;
  /** Absent where the line cannot be swapped. */
  onSwap: (() => void) | undefined;
  /** Hears what became of a removal; absent where the line has to stay. */
  onRemoveFailure: ((message: string | null) => void) | undefined;
}

export function OrderItemRow({ orderId, item, onSwap, onRemoveFailure }: OrderItemRowProps) {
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
        {onRemoveFailure && <RemoveButton orderId={orderId} item={item} onFailure={onRemoveFailure} />}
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

interface RemoveButtonProps {
  orderId: number;
  item: OrderItem;
  onFailure: (message: string | null) => void;
}

function RemoveButton({ orderId, item, onFailure }: RemoveButtonProps) {
  const { t } = useTranslation();
  const { mutate, isPending } = useSentChange(
    () => removeOrderItem(orderId, item.id, { reason: 'manual remove' }),
    { touches: touchedByItems(orderId), onFailure },
  );
  return (
    <Tooltip label={t('orders.removeItem')}>
      <ActionIcon
        color="red"
        aria-label={t('orders.removeItem')}
        loading={isPending}
        onClick={() => openConfirmDialog(t('orders.confirmRemoveItem', { name: item.item_name }), mutate)}
      >
        <IconTrash size={18} stroke={1.6} />
      </ActionIcon>
    </Tooltip>
  );
}
