import type { Category } from '../frame/accountRecord';
import { ApiError, apiDelete, apiGet, apiPatch, apiPost } from '../frame/client';
import { listInvoices } from './billing';

/** What the platform sells, the cart that the service keeps, and ordering. Amounts are the service's texts. */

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
  /** A variable one is ordered as one of its variants. */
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
    /** False once it can no longer be sold. */
    available: boolean;
  }[];
}

export const listShopProducts = async () =>
  (await apiGet<{ products: ShopProduct[] }>('/shop/products')).products;
export const getShopProduct = (slug: string) =>
  apiGet<ShopProduct>(`/shop/products/${encodeURIComponent(slug)}`);

export const getCart = () => apiGet<Cart>('/shop/cart');
export const addToCart = (productId: number, variantId: number | null, qty: number) =>
  apiPost<Cart>('/shop/cart', { product_id: productId, variant_id: variantId, qty });
export const updateCartItem = (itemId: number, qty: number) =>
  apiPatch<Cart>(`/shop/cart/items/${itemId}`, { qty });
export const removeCartItem = (itemId: number) => apiDelete<Cart>(`/shop/cart/items/${itemId}`);

/** By what was ordered: the newest invoice before an attempt that got no answer. */
const unanswered = new Map<string, number>();

async function newestInvoice() {
  return Math.max(0, ...(await listInvoices()).map(({ id }) => id));
}

/** Gives the id of the order's invoice. An order whose answer got lost is looked for before it is placed again. */
async function placeOnce(order: object, path: string, body?: object): Promise<number> {
  const name = JSON.stringify([path, order]);
  const before = unanswered.get(name) ?? (await newestInvoice());
  if (unanswered.has(name)) {
    const newest = await newestInvoice();
    if (newest > before) {
      unanswered.delete(name);
      return newest;
    }
  }
  unanswered.set(name, before);
  try {
    const { invoice } = await apiPost<{ invoice: { id: number } }>(path, body);
    unanswered.delete(name);
    return invoice.id;
  } catch (error) {
    if (error instanceof ApiError && error.isExplained) unanswered.delete(name);
    throw error;
  }
}

export const checkoutCart = ({ items }: Cart) =>
  placeOnce(
    items.map(({ id, qty }) => [id, qty]),
    '/shop/checkout',
  );
export function orderNow(productId: number, variantId: number | null, qty: number) {
  const order = { product_id: productId, variant_id: variantId, qty };
  return placeOnce(order, '/shop/order-now', order);
}

export const formatAmount = (amount: string, currency: string) => `${amount} ${currency}`;
/** Empty for what has no price of its own. */
export function formatShopPrice({ price, price_kind, currency }: ShopProduct): string {
  if (!price) return '';
  return `${price_kind === 'from' ? 'from ' : ''}${formatAmount(price, currency)}`;
}
