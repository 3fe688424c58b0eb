import type { AddedItem, OrderItem } from '../../../../api/orders/orders';
import { encodeProductOptionValue, parseProductOptionValue } from '../../../../api/stock/products';

/** Form values for a line of an order. */
export interface ItemForm {
  product: string | null;
  qty: string;
  unitPrice: string;
  reason: string;
}

export const NEW_ITEM: ItemForm = { product: null, qty: '1', unitPrice: '', reason: '' };

/** Initial values for swapping a line. */
export const itemFormOf = (item: OrderItem): ItemForm => ({
  product: encodeProductOptionValue(item.product_id, item.variant_id),
  qty: String(Number(item.qty) || 1),
  unitPrice: String(Number(item.unit_price) || ''),
  reason: '',
});

/** Request fields for the line, or null without a product. Without a price, the catalogue's applies. */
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
