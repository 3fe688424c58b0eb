import { expect, test } from 'vitest';
import { Store } from '../../core/store';
import { createProduct, products, updateProduct } from './products';

test('a SKU is compared without spaces around it, and a rejected edit changes nothing', () => {
  const company = new Store().company(2);
  const bowl = createProduct(company, { sku: ' BOWL ', name_bn: 'বাটি' });
  updateProduct(company, bowl, { sku: 'BOWL ', sell_price: '300' });
  expect(() => updateProduct(company, bowl, { name_bn: ' ', sell_price: '1' })).toThrow(
    'The name is required',
  );
  expect(() => updateProduct(company, bowl, { sku: ' BAG-JUT' })).toThrow('is taken');
  expect(company.get(products).at(-1)).toMatchObject({ sku: 'BOWL', name_bn: 'বাটি', sell_price: '300' });
});
