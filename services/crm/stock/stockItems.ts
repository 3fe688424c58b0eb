import { type Store, sampleTable } from '../../core/store';
import type { Line } from '../orders/orders';
import { type Product, products, type Variant } from './products';

/** A stocked item: a product, or one of its variants. `variant_id` is 0 for products without variants. */
export interface StockItem {
  product_id: number;
  variant_id: number;
}

export const itemKey = ({ product_id, variant_id }: { product_id: number; variant_id: number | null }) =>
  `${product_id}:${variant_id ?? 0}`;

/** A set of items that is only packed when it is sold, and has no stock of its own. */
interface Kit extends StockItem {
  components: (StockItem & { qty: number })[];
}

export const kits = sampleTable((): Kit[] => [
  {
    product_id: 20,
    variant_id: 0,
    components: [
      { product_id: 1, variant_id: 1, qty: 1 },
      { product_id: 2, variant_id: 4, qty: 1 },
    ],
  },
]);

export const kitOf = (company: Store, { product_id, variant_id }: StockItem) =>
  company.get(kits).find((kit) => kit.product_id === product_id && kit.variant_id === variant_id);

/** Stock items needed for an order line, with kits split into their components. */
export function requiredStockItems(company: Store, line: Pick<Line, 'product_id' | 'variant_id' | 'qty'>) {
  const item = { product_id: line.product_id, variant_id: line.variant_id ?? 0 };
  const kit = kitOf(company, item);
  if (!kit) return [{ ...item, qty: line.qty }];
  return kit.components.map((component) => ({ ...component, qty: component.qty * line.qty }));
}

export function stockItems(company: Store): (StockItem & { product: Product; variant: Variant | null })[] {
  return company
    .get(products)
    .flatMap((product) =>
      (product.variants.length > 0 ? product.variants : [null]).map((variant) => ({
        product_id: product.id,
        variant_id: variant?.id ?? 0,
        product,
        variant,
      })),
    )
    .filter((item) => !kitOf(company, item));
}

/** Names of an item, as shown in stock lists. */
export function itemNames(company: Store, { product_id, variant_id }: StockItem) {
  const product = company.get(products).find(({ id }) => id === product_id);
  return {
    product_id,
    variant_id,
    product_sku: product?.sku ?? '',
    variant_sku: product?.variants.find(({ id }) => id === variant_id)?.sku ?? null,
    product_name_bn: product?.name_bn ?? '',
    product_name_en: product?.name_en ?? '',
  };
}
