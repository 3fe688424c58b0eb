import { createContext, useContext } from 'react';
import type { Cart, Choice, OrderItem } from '../../api/shop';
import type { SendOnce } from '../../shared/useActions';

interface CartValue {
  /** The last response; null until the first one. */
  cart: Cart | null;
  /** Error of the last request, if there is no cart. */
  error: unknown;
  isOpen: boolean;
  close(): void;
  add(choice: Choice, once: SendOnce): Promise<void>;
  updateQty(itemId: number, qty: number): Promise<void>;
  remove(itemId: number): Promise<void>;
  reload(): Promise<void>;
  /** The items as the user sees them, with quantities that are still being saved. */
  itemsToOrder(): OrderItem[];
  /** Queues a request until the previous ones have finished, since their order matters. */
  runInSequence<Answer>(send: () => Promise<Answer>): Promise<Answer>;
}

export const CartContext = createContext<CartValue | null>(null);

export function useCart(): CartValue {
  const cart = useContext(CartContext);
  if (!cart) throw new Error('useCart must be used inside ShopFrame');
  return cart;
}
