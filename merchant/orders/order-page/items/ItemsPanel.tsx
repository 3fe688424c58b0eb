/*
 * Lists the lines of an order and lets the user add, swap or remove them as far as the two
 * permissions allow. One state value says which dialog is open, while adding and swapping keep
 * separate forms and mutations. Saving goes through useItemChange, which refreshes the order's
 * data, then clears the failure and calls onDone, so a dialog closes after a success and stays
 * open with its input after a failure.
 */
import { Alert, Box, Button } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { addOrderItems, type Order, type OrderItem, swapOrderItem } from '../../../api/orders';
import { PageCard } from '../../../shared/PageCard';
import { ItemDialog } from './ItemDialog';
import { type ItemForm, itemFormOf, NEW_ITEM, readItemForm } from './itemForm';
import { OrderItemRow } from './OrderItemRow';
import { useItemChange } from './useItemChange';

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
  // Cancelling doesn't reset this form, so a half-filled new line is there again when the dialog
  // is reopened. The swap form, by contrast, is filled anew from the line at each start.
  const [added, setAdded] = useState(NEW_ITEM);
  const [swapped, setSwapped] = useState(NEW_ITEM);
  // Shared by adding, swapping and removing. While a dialog is open the message appears in it;
  // with none open, as after a failed removal, it appears above the lines.
  const [failure, setFailure] = useState<string | null>(null);
  const close = () => setDialog(null);

  // The function is async so that an error thrown by readItemForm becomes a rejected promise and
  // is reported like a refused request.
  const add = useItemChange(
    order.id,
    async () => addOrderItems(order.id, { items: [readItemForm(added)], reason: 'manual_add' }),
    {
      onFailure: setFailure,
      // Emptied after success only, so that the next new line starts blank and a failed one
      // needn't be typed again.
      onDone() {
        close();
        setAdded(NEW_ITEM);
      },
    },
  );
  const swap = useItemChange(
    order.id,
    (itemId: number) => sendSwap(order.id, itemId, swapped, t('orders.swapItem')),
    {
      onFailure: setFailure,
      onDone: close,
    },
  );

  function startSwap(item: OrderItem) {
    setSwapped(itemFormOf(item));
    setDialog(item.id);
  }

  // Rows get no failure handler when the order has a single line or may not be edited, and no swap
  // handler without maySwap.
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
        onSave={() => add.mutate()}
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
        onSave={() => typeof dialog === 'number' && swap.mutate(dialog)}
      />
    </PageCard>
  );
}

/**
 * Translates the form into the field names that a swap expects. An empty reason falls back to the
 * given default, here the dialog's translated title. Being async, it turns an error from
 * readItemForm into a rejection too.
 */
async function sendSwap(orderId: number, itemId: number, form: ItemForm, defaultReason: string) {
  const { product_id, variant_id, qty, unit_price } = readItemForm(form);
  return swapOrderItem(orderId, itemId, {
    new_product_id: product_id,
    new_variant_id: variant_id,
    new_qty: qty,
    new_unit_price: unit_price,
    reason: form.reason || defaultReason,
  });
}
