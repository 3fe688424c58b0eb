import { EMPTY_PRODUCT_FORM, type Product, type ProductFields } from '../../../api/products';

type ProductValues = typeof EMPTY_PRODUCT_FORM;

/** The barcode begins empty: an empty one leaves the stored one as it is. */
export function valuesOf(product: Product | undefined): ProductValues {
  if (!product) return EMPTY_PRODUCT_FORM;
  return {
    sku: product.sku,
    name_bn: product.name_bn,
    name_en: product.name_en ?? '',
    category: product.category ?? '',
    brand: product.brand ?? '',
    barcode: '',
    cost_price: product.cost_price || '0',
    sell_price: product.sell_price || '0',
    status: product.status || 'draft',
  };
}

/** What is empty stays out, and so as it is. */
export function productOf(values: ProductValues): ProductFields {
  const { sku, name_bn, name_en, category, brand, barcode, cost_price, sell_price, status } = values;
  return {
    sku,
    name_bn,
    ...(name_en && { name_en }),
    ...(category && { category }),
    ...(brand && { brand }),
    ...(barcode && { barcode }),
    cost_price: cost_price || '0',
    sell_price: sell_price || '0',
    status,
  };
}
