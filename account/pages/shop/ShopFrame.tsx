import { ActionIcon, Indicator } from '@mantine/core';
import IconShoppingCart from '@tabler/icons-react/icons/IconShoppingCart';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { Outlet } from 'react-router';
import {
  addToCart,
  type Cart,
  type Choice,
  getCart,
  itemsToOrder,
  removeCartItem,
  updateCartItem,
} from '../../api/shop';
import { useTexts } from '../../frame/i18n';
import { HeaderEnd } from '../../shared/layout/AccountPageFrame';
import type { SendOnce } from '../../shared/useActions';
import { CartContext } from './CartContext';
import { CartDrawer } from './CartDrawer';

/** Shared by the shop's pages: the cart, its button in the header and its drawer. */
export default function ShopFrame() {
  const t = useTexts();
  const [cart, setCart] = useState<Cart | null>(null);
  const [error, setError] = useState<unknown>(null);
  const [isOpen, setIsOpen] = useState(false);
  const last = useRef<Promise<unknown>>(Promise.resolve());
  const runInSequence = useCallback(<Answer,>(send: () => Promise<Answer>): Promise<Answer> => {
    const call = last.current.then(send);
    last.current = call.catch(() => undefined);
    return call;
  }, []);

  const change = useCallback(
    async (send: () => Promise<Cart>) => setCart(await runInSequence(send)),
    [runInSequence],
  );
  /** Quantities that are still being saved, by item id; 0 if the item is being removed. */
  const unsaved = useRef(new Map<number, number>());
  const setQty = useCallback(
    async (itemId: number, qty: number) => {
      unsaved.current.set(itemId, qty);
      try {
        await change(() => (qty === 0 ? removeCartItem(itemId) : updateCartItem(itemId, qty)));
      } finally {
        if (unsaved.current.get(itemId) === qty) unsaved.current.delete(itemId);
      }
    },
    [change],
  );
  const reload = useCallback(async () => {
    setError(null);
    await runInSequence(getCart).then(setCart, setError);
  }, [runInSequence]);
  useEffect(() => {
    void reload();
  }, [reload]);

  const value = useMemo(
    () => ({
      cart,
      error,
      reload,
      isOpen,
      close: () => setIsOpen(false),
      add: (choice: Choice, once: SendOnce) => change(() => once(addToCart, choice)),
      updateQty: setQty,
      remove: (itemId: number) => setQty(itemId, 0),
      itemsToOrder: () => (cart ? itemsToOrder(cart, unsaved.current) : []),
      runInSequence,
    }),
    [cart, error, reload, isOpen, change, setQty, runInSequence],
  );
  const count = cart?.count ?? 0;

  return (
    <CartContext value={value}>
      <HeaderEnd>
        <Indicator
          label={count}
          size={18}
          disabled={count === 0}
          offset={4}
          styles={{ indicator: { color: 'var(--mantine-primary-color-contrast)' } }}
        >
          <ActionIcon
            variant="subtle"
            color="gray"
            size="lg"
            aria-label={t('shop.cart')}
            data-testid="cart-button"
            onClick={() => setIsOpen(true)}
          >
            <IconShoppingCart size={20} stroke={1.6} />
          </ActionIcon>
        </Indicator>
      </HeaderEnd>
      <Outlet />
      <CartDrawer />
    </CartContext>
  );
}
