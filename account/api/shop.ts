import { newIn } from '../../common/calls/retry';
import { sendOnce, withRetry } from '../../common/calls/sendOnce';
import { ExplainedError } from '../../common/failures/failureText';
import { containsValues } from '../../common/values/containsValues';
import { fingerprint } from '../../common/values/fingerprint';
import type { Category } from '../frame/accountRecord';
import { apiDelete, apiGet, apiPatch, apiPost } from '../frame/client';
import { textOf } from '../frame/i18n';
import { listInvoices } from './billing';

/** The platform's shop: products, the cart that the service stores, and orders. Amounts are the service's strings. */

export interface ShopProduct {
  id: number;
  slug: string;
  name: string;
  short_description: string;
  long_description: string;
  image_url: string;
  icon_key: string;
  accent_color: string;
  category: Category;
  price?: string;
  price_kind: string;
  currency: string;
  /** For a variable product one of its variants is ordered. */
  kind: 'simple' | 'variable';
  variants: { id: number; name: string; price: string }[];
}

export interface Cart {
  count: number;
  total: string;
  currency: string;
  items: {
    id: number;
    name: string;
    variant_name: string;
    image_url: string;
    unit_price: string;
    qty: number;
    line_total: string;
    /** False if it is no longer sold. */
    available: boolean;
  }[];
}

export const listShopProducts = async () =>
  (await apiGet<{ products: ShopProduct[] }>('/shop/products')).products;
export const getShopProduct = (slug: string) =>
  apiGet<ShopProduct>(`/shop/products/${encodeURIComponent(slug)}`);

/** A product to put into the cart, with variant and quantity. */
export interface Choice {
  productId: number;
  variantId: number | null;
  qty: number;
  /** Its names in the cart. */
  line: Pick<Cart['items'][number], 'name' | 'variant_name'>;
}

export const getCart = () => apiGet<Cart>('/shop/cart');
async function countInCart({ line }: Choice) {
  const cart = await getCart();
  return { cart, count: cart.items.find((item) => containsValues(item, line))?.qty ?? 0 };
}
export const addToCart = sendOnce(
  ({ productId, variantId, qty }: Choice) =>
    apiPost<Cart>('/shop/cart', { product_id: productId, variant_id: variantId, qty }),
  {
    before: async (choice) => (await countInCart(choice)).count,
    async find(choice, before) {
      const { cart, count } = await countInCart(choice);
      return count >= before + choice.qty ? cart : undefined;
    },
  },
);
export const updateCartItem = withRetry((itemId: number, qty: number) =>
  apiPatch<Cart>(`/shop/cart/items/${itemId}`, { qty }),
);
export const removeCartItem = withRetry((itemId: number) => apiDelete<Cart>(`/shop/cart/items/${itemId}`));

/** Without the line's total, which the service has yet to calculate for a new quantity. */
export type OrderItem = Omit<Cart['items'][number], 'line_total'>;

/** `unsaved`: quantities that are still being saved, by item id; 0 if the item is being removed. */
export const itemsToOrder = ({ items }: Cart, unsaved?: ReadonlyMap<number, number>): OrderItem[] =>
  items
    .map(({ line_total: _, ...item }) => ({ ...item, qty: unsaved?.get(item.id) ?? item.qty }))
    .filter(({ qty }) => qty > 0);

interface Order {
  path: string;
  body?: object;
  /** The cart's items as the page shows them. */
  items?: OrderItem[];
  /** Quantities and prices, by which the order's invoice is recognised. */
  lines: readonly Pick<Cart['items'][number], 'qty' | 'unit_price'>[];
}

/** Resolves to the order's invoice. */
export const placeOrder = sendOnce(
  async ({ path, body, items }: Order) => {
    // The service orders the current cart. It may have changed on another device, or a new quantity wasn't saved.
    if (items && fingerprint(items) !== fingerprint(itemsToOrder(await getCart())))
      throw new ExplainedError(textOf('shop.cartChanged'));
    return (await apiPost<{ invoice: { id: number } }>(path, body)).invoice;
  },
  newIn(listInvoices, ({ items }, { lines }) => containsValues(items, lines)),
);

export const cartOrder = (items: OrderItem[]): Order => ({
  path: '/shop/checkout',
  items,
  lines: items.map(({ qty, unit_price }) => ({ qty, unit_price })),
});

export const singleItemOrder = ({ productId, variantId, qty }: Choice, unit_price = ''): Order => ({
  path: '/shop/order-now',
  body: { product_id: productId, variant_id: variantId, qty },
  lines: [{ qty, unit_price }],
});

export const formatAmount = (amount: string, currency: string) => `${amount} ${currency}`;
/** Empty for products without a price. */
export function formatShopPrice({ price, price_kind, currency }: ShopProduct): string {
  if (!price) return '';
  return `${price_kind === 'from' ? 'from ' : ''}${formatAmount(price, currency)}`;
}
