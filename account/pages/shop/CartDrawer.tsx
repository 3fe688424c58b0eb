import { Button, Center, Divider, Drawer, Group, getDefaultZIndex, Loader, Stack, Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useEffect, useRef } from 'react';
import { useNavigate } from 'react-router';
import { isRefusal } from '../../../common/calls/sendOnce';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { fingerprint } from '../../../common/values/fingerprint';
import { cartOrder, formatAmount, placeOrder } from '../../api/shop';
import { useTexts } from '../../frame/i18n';
import { useActions } from '../../shared/useActions';
import { useCart } from './CartContext';
import { CartLine } from './CartLine';

export function CartDrawer() {
  const t = useTexts();
  const navigate = useNavigate();
  const { cart, error, isOpen, close, reload, itemsToOrder, runInSequence } = useCart();
  const { busy, failure, run } = useActions({ opened: isOpen });
  /** True after an order without a response. The cart is not reloaded then: a retry needs it to find the order. */
  const isInDoubt = useRef(false);
  useEffect(() => {
    if (isOpen && !isInDoubt.current) void reload();
  }, [isOpen, reload]);

  function order() {
    const items = itemsToOrder();
    // The items are part of the name, so that a changed cart counts as a new order, not as a correction of the last one.
    void run(`order ${fingerprint(items)}`, async (once) => {
      try {
        const { id } = await runInSequence(() => once(placeOrder, cartOrder(items)));
        isInDoubt.current = false;
        close();
        notifications.show({ color: 'green', message: t('shop.orderPlaced') });
        void reload();
        void navigate(`/invoices/${id}`);
      } catch (error) {
        isInDoubt.current = !isRefusal(error);
        if (isRefusal(error)) void reload();
        throw error;
      }
    });
  }
  const isSellable = cart?.items.every(({ available }) => available) ?? false;

  return (
    <Drawer
      opened={isOpen}
      onClose={close}
      position="right"
      size="sm"
      title={t('shop.cart')}
      // Above the notification about the added product.
      zIndex={getDefaultZIndex('overlay') + 1}
    >
      {!cart &&
        (error ? (
          <FailureAlert error={error} onRetry={reload} />
        ) : (
          <Center p="xl">
            <Loader />
          </Center>
        ))}
      {cart?.items.length === 0 && (
        <Stack>
          <Text c="dimmed">{t('shop.cartEmpty')}</Text>
          {/* The order failed because the cart was already ordered in another tab. */}
          <FailureAlert error={failure} />
        </Stack>
      )}
      {cart && cart.items.length > 0 && (
        <Stack>
          {cart.items.map((item) => (
            <CartLine key={item.id} item={item} currency={cart.currency} />
          ))}
          <Divider />
          <Group justify="space-between" fw={700}>
            <span>{t('shop.total')}</span>
            <span>{formatAmount(cart.total, cart.currency)}</span>
          </Group>
          <FailureAlert error={failure} />
          <Button
            fullWidth
            variant="filled"
            disabled={!isSellable}
            loading={busy !== null}
            onClick={order}
            data-testid="checkout-button"
          >
            {t('shop.checkout')}
          </Button>
          {!isSellable && (
            <Text size="sm" c="red" ta="center">
              {t('shop.unavailableItems')}
            </Text>
          )}
        </Stack>
      )}
    </Drawer>
  );
}
