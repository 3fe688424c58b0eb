import type { ItemNames, StockItem } from '../../../api/stock/inventory';

type Codes = Pick<StockItem, 'product_id'> & Partial<Pick<ItemNames, 'product_sku' | 'variant_sku'>>;

/** HNY-SUN · HNY-SUN-500G */
export const itemCode = ({ product_id, product_sku, variant_sku }: Codes): string =>
  [product_sku || product_id, variant_sku].filter(Boolean).join(' · ');
