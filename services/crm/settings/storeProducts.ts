import type { Store } from '../../core/store';
import { addVariant, createProduct, products } from '../stock/products';

/** How long the web store takes to tell of its products. */
const READING_MS = 3000;

/** What the web store sells and the catalogue lacks, with its pictures. */
const IN_STORE = {
  sku: 'TSH-WEB',
  name_bn: 'মৌচাক হুডি',
  name_en: 'Honeycomb hoodie',
  category: 'Gifts',
  cost_price: '620.00',
  sell_price: '950.00',
  status: 'published',
} as const;

/** Happens in the background, as the real sync does: whoever looks at once sees nothing new. */
export function takeOverProducts(company: Store): void {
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
