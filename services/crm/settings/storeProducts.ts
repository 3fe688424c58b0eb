import type { Store } from '../../core/store';
import { addVariant, createProduct, products } from '../stock/products';

/** Duration of a product sync. */
const READING_MS = 3000;

/** A product of the web store that the catalogue doesn't have yet. */
const IN_STORE = {
  sku: 'TSH-WEB',
  name_bn: 'মৌচাক হুডি',
  name_en: 'Honeycomb hoodie',
  category: 'Gifts',
  cost_price: '620.00',
  sell_price: '950.00',
  status: 'published',
} as const;

/** Runs in the background like the real sync, so the product isn't there at once. */
export function importStoreProducts(company: Store): void {
  setTimeout(() => {
    if (company.get(products).some(({ sku }) => sku === IN_STORE.sku)) return;
    const product = createProduct(company, IN_STORE);
    product.images = ['/media/products/tsh-web.svg', '/media/products/tsh-web-back.svg'];
    addVariant(company, product, {
      sku: 'TSH-WEB-M',
      attrs: { size: 'M' },
      cost_price: null,
      sell_price: null,
    });
  }, READING_MS).unref();
}
