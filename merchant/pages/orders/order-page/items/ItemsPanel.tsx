import { Alert, Box, Button } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { PageCard } from '../../../../../common/office/PageCard';
import {
  type AddedItem,
  addOrderItems,
  type Order,
  type OrderItem,
  swapOrderItem,
} from '../../../../api/orders';
import { touchedByItems } from '../touched';
import { ItemDialog } from './ItemDialog';
import { type ItemForm, itemFormOf, NEW_ITEM, readItemForm } from './itemForm';
import { OrderItemRow } from './OrderItemRow';

interface ItemsPanelProps {
  order: Order;
  mayEdit: boolean;
  maySwap: boolean;
}

export function ItemsPanel({ order, mayEdit, maySwap }: ItemsPanelProps) {
  const { t } = useTranslation();
  const items = order.items ?? [];
  /** A line's id while it is swapped. */
  const [dialog, setDialog] = useState<'add' | number | null>(null);
  const [added, setAdded] = useState(NEW_ITEM);
  const [swapped, setSwapped] = useState(NEW_ITEM);
  const [failure, setFailure] = useState<string | null>(null);

  function close() {
    setDialog(null);
    setFailure(null);
  }

  const add = useSentChange(
    (item: AddedItem) => addOrderItems(order.id, { items: [item], reason: 'manual_add' }),
    {
      touches: touchedByItems(order.id),
      onFailure: setFailure,
      onDone() {
        close();
        setAdded(NEW_ITEM);
      },
    },
  );
  const swap = useSentChange(
    ({ itemId, item }: { itemId: number; item: AddedItem }) =>
      swapOrderItem(order.id, itemId, {
        new_product_id: item.product_id,
        new_variant_id: item.variant_id,
        new_qty: item.qty,
        new_unit_price: item.unit_price,
        reason: swapped.reason || t('orders.swapItem'),
      }),
    { touches: touchedByItems(order.id), onFailure: setFailure, onDone: close },
  );

  function startSwap(item: OrderItem) {
    setSwapped(itemFormOf(item));
    setDialog(item.id);
  }

  function save(form: ItemForm) {
    const item = readItemForm(form);
    if (!item) setFailure('product required');
    else if (typeof dialog === 'number') swap.mutate({ itemId: dialog, item });
    else add.mutate(item);
  }

  return (
    <PageCard
      title={t('orders.items')}
      end={
        mayEdit && (
          <Button
            size="xs"
            leftSection={<IconPlus size={16} stroke={1.6} />}
            onClick={() => setDialog('add')}
          >
            {t('orders.addItem')}
          </Button>
        )
      }
    >
      {failure && dialog === null && <Alert color="red">{failure}</Alert>}
      <Box my={-8}>
        {items.map((item) => (
          <OrderItemRow
            key={item.id}
            orderId={order.id}
            item={item}
            onSwap={maySwap ? () => startSwap(item) : undefined}
            onRemoveFailure={mayEdit && items.length > 1 ? setFailure : undefined}
          />
        ))}
      </Box>
      <ItemDialog
        title={t('orders.addItem')}
        opened={dialog === 'add'}
        form={added}
        onChange={setAdded}
        failure={failure}
        busy={add.isPending}
        onClose={close}
        onSave={() => save(added)}
      />
      <ItemDialog
        title={t('orders.swapItem')}
        opened={typeof dialog === 'number'}
        form={swapped}
        onChange={setSwapped}
        withReason
        failure={failure}
        busy={swap.isPending}
        onClose={close}
        onSave={() => save(swapped)}
      />
    </PageCard>
  );
}
