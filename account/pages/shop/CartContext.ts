import { createContext, useContext } from 'react';
import type { Cart, Choice } from '../../api/shop';
import type { Once } from '../../shared/useActions';

interface CartValue {
  /** The service's last answer; null until there is one. */
  cart: Cart | null;
  /** Why there is none. */
  error: unknown;
  isOpen: boolean;
  close(): void;
  add(choice: Choice, once: Once): Promise<void>;
  updateQty(itemId: number, qty: number): Promise<void>;
  remove(itemId: number): Promise<void>;
  reload(): Promise<void>;
  /** Sends something once the calls before it are answered: the service has to hear them in order. */
  inTurn<Answer>(send: () => Promise<Answer>): Promise<Answer>;
}

export const CartContext = createContext<CartValue | null>(null);

export function useCart(): CartValue {
  const cart = useContext(CartContext);
  if (!cart) throw new Error('useCart must be used inside ShopFrame');
  return cart;
}
