import type { AddedItem, OrderItem } from '../../../../api/orders/orders';
import { encodeProductOptionValue, parseProductOptionValue } from '../../../../api/stock/products';

/** A line of an order as it is typed. */
export interface ItemForm {
  product: string | null;
  qty: string;
  unitPrice: string;
  reason: string;
}

export const NEW_ITEM: ItemForm = { product: null, qty: '1', unitPrice: '', reason: '' };

/** The line that is to be swapped, as a start. */
export const itemFormOf = (item: OrderItem): ItemForm => ({
  product: encodeProductOptionValue(item.product_id, item.variant_id),
  qty: String(Number(item.qty) || 1),
  unitPrice: String(Number(item.unit_price) || ''),
  reason: '',
});

/** The line to send, or null while it has no product; without a price it sells at the catalogue's. */
export function readItemForm({ product, qty, unitPrice }: ItemForm): AddedItem | null {
  const { productId, variantId } = parseProductOptionValue(product);
  return productId === null
    ? null
    : {
        product_id: productId,
        variant_id: variantId ?? undefined,
        qty: Number(qty) ? qty : '1',
        unit_price: unitPrice || undefined,
      };
}
