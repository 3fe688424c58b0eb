import { ActionIcon, Indicator } from '@mantine/core';
import IconShoppingCart from '@tabler/icons-react/icons/IconShoppingCart';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { Outlet } from 'react-router';
import { addToCart, type Cart, type Choice, getCart, removeCartItem, updateCartItem } from '../../api/shop';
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

  const saving = useRef<Promise<Cart> | null>(null);
  const change = useCallback(
    async (send: () => Promise<Cart>) => {
      const changed = runInSequence(send);
      saving.current = changed;
      try {
        setCart(await changed);
      } finally {
        if (saving.current === changed) saving.current = null;
      }
    },
    [runInSequence],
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
      updateQty: (itemId: number, qty: number) => change(() => updateCartItem(itemId, qty)),
      remove: (itemId: number) => change(() => removeCartItem(itemId)),
      savingCart: () => saving.current,
      runInSequence,
    }),
    [cart, error, reload, isOpen, change, runInSequence],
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
