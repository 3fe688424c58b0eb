import { Box, Button } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ApiError } from '../../../../../common/office/calls/ApiError';
import { useChange } from '../../../../../common/office/calls/useChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { asAdded, type Order, type OrderItem, orderChanges } from '../../../../api/orders/orders';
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
  /** The line as it was when the swap began; null for as it is now. */
  const [opened, setOpened] = useState<OrderItem | null>(null);
  const [hasNoProduct, setHasNoProduct] = useState(false);

  const add = useChange(orderChanges.addItem, {
    isForm: true,
    onDone() {
      close();
      setAdded(NEW_ITEM);
    },
  });
  const swap = useChange(orderChanges.swapItem, {
    onDone: close,
    onFailure(error) {
      // Told that a colleague has changed the line, a second press counts.
      if (error instanceof ApiError && error.code === 'changed_meanwhile') setOpened(null);
    },
  });

  function close() {
    add.leave();
    setDialog(null);
    setHasNoProduct(false);
  }

  function startSwap(item: OrderItem) {
    setSwapped(itemFormOf(item));
    setOpened(item);
    setDialog(item.id);
  }

  function save(form: ItemForm) {
    const item = readItemForm(form);
    setHasNoProduct(!item);
    if (!item) return;
    if (dialog === 'add') return add.press({ id: order.id, item });
    const line = opened ?? items.find(({ id }) => id === dialog);
    if (!line) return;
    swap.press({
      id: order.id,
      itemId: line.id,
      opened: asAdded(line),
      edited: item,
      reason: form.reason || t('orders.swapItem'),
    });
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
      <Box my={-8}>
        {items.map((item) => (
          <OrderItemRow
            key={item.id}
            orderId={order.id}
            item={item}
            onSwap={maySwap ? () => startSwap(item) : undefined}
            mayRemove={mayEdit && items.length > 1}
          />
        ))}
      </Box>
      <ItemDialog
        title={t('orders.addItem')}
        opened={dialog === 'add'}
        form={added}
        onChange={setAdded}
        failure={hasNoProduct ? 'product required' : add.failure}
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
        failure={hasNoProduct ? 'product required' : swap.failure}
        busy={swap.isPending}
        onClose={close}
        onSave={() => save(swapped)}
      />
    </PageCard>
  );
}
