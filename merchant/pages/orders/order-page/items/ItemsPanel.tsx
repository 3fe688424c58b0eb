import { Box, Button } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ApiError } from '../../../../../common/office/calls/ApiError';
import { useChange } from '../../../../../common/office/calls/useChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { useLastPress } from '../../../../../common/session/useLastPress';
import { usePersistedState } from '../../../../../common/session/usePersistedState';
import { type Order, type OrderItem, orderChanges, toAddedItem } from '../../../../api/orders/orders';
import { ItemDialog } from './ItemDialog';
import { type ItemForm, itemFormOf, NEW_ITEM, readItemForm } from './itemForm';
import { OrderItemRow } from './OrderItemRow';

const NOTHING = {
  /** `'add'`, or the id of the line that is being swapped. */
  dialog: null as 'add' | number | null,
  added: NEW_ITEM,
  swapped: NEW_ITEM,
  /** The line as it was when the swap began; null to use the current one. */
  opened: null as OrderItem | null,
};

interface ItemsPanelProps {
  order: Order;
  mayEdit: boolean;
  maySwap: boolean;
}

export function ItemsPanel({ order, mayEdit, maySwap }: ItemsPanelProps) {
  const { t } = useTranslation();
  const items = order.items ?? [];
  const name = `items of ${order.id}`;
  const [{ dialog, added, swapped, opened }, setTyped] = usePersistedState(name, NOTHING);
  const set = (changes: Partial<typeof NOTHING>) => setTyped((now) => ({ ...now, ...changes }));
  const [hasNoProduct, setHasNoProduct] = useState(false);

  const add = useChange(orderChanges.addItem, {
    isForm: true,
    lastPress: useLastPress(() => name),
    onDone() {
      close();
      set({ added: NEW_ITEM });
    },
  });
  const swap = useChange(orderChanges.swapItem, {
    onDone: close,
    onFailure(error) {
      // The error says that a colleague has changed the line. The next attempt overwrites that change.
      if (error instanceof ApiError && error.code === 'changed_meanwhile') set({ opened: null });
    },
  });

  function close() {
    add.leave();
    set({ dialog: null });
    setHasNoProduct(false);
  }

  const startSwap = (item: OrderItem) => set({ dialog: item.id, swapped: itemFormOf(item), opened: item });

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
      opened: toAddedItem(line),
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
            onClick={() => set({ dialog: 'add' })}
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
        onChange={(form) => set({ added: form })}
        failure={hasNoProduct ? 'product required' : add.failure}
        busy={add.isPending}
        onClose={close}
        onSave={() => save(added)}
      />
      <ItemDialog
        title={t('orders.swapItem')}
        opened={typeof dialog === 'number'}
        form={swapped}
        onChange={(form) => set({ swapped: form })}
        withReason
        failure={hasNoProduct ? 'product required' : swap.failure}
        busy={swap.isPending}
        onClose={close}
        onSave={() => save(swapped)}
      />
    </PageCard>
  );
}
