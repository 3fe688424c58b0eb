import { z } from 'zod';
import { Refusal } from '../../../core/refusal';
import { type Store, sampleTable } from '../../../core/store';
import { decimalText } from '../../../crm/amounts';
import { byId } from '../../../crm/byId';
import { amount, nonEmptyText, id as oneId } from '../../../crm/fields';
import { productOf, unitCost } from '../../../crm/stock/products';
import { crm } from '../../../services';

/** Product bundles, with savings and profit at current prices. */

interface Bundle {
  id: number;
  name_bn: string;
  price: number;
  active: boolean;
  items: { product_id: number; variant_id: number; qty: number }[];
}

const bundles = sampleTable((): Bundle[] => [
  bundle(1, 'মধু ও ঘি', 1050, [
    [1, 1, 2],
    [9, 16, 1],
  ]),
  bundle(2, 'শীতের বাক্স', 1990, [
    [2, 5, 1],
    [11, 21, 1],
    [10, 19, 1],
  ]),
  bundle(3, 'চা ও মধু', 620, [
    [17, 25, 1],
    [2, 4, 1],
  ]),
  bundle(4, 'চায়ের জোড়া', 360, [[17, 25, 2]]),
]);

function bundle(id: number, name_bn: string, price: number, items: [number, number, number][]): Bundle {
  return {
    id,
    name_bn,
    price,
    active: id !== 3,
    items: items.map(([product_id, variant_id, qty]) => ({ product_id, variant_id, qty })),
  };
}

const bundleOf = (company: Store, id: number) => byId(company.get(bundles), id, 'Bundle');

const bundleJson = ({ price, items, ...known }: Bundle) => ({
  ...known,
  bundle_price: decimalText(price),
  items: items.map((item) => ({ ...item, qty: String(item.qty) })),
});

function performance(company: Store, { id, name_bn, price, items }: Bundle) {
  const goods = items.map(({ product_id, variant_id, qty }) => {
    const product = productOf(company, product_id);
    const variant = product.variants.find((one) => one.id === variant_id);
    return {
      sell: qty * Number(variant?.sell_price ?? product.sell_price),
      cost: qty * unitCost(product, variant),
    };
  });
  const separatePrice = goods.reduce((sum, { sell }) => sum + sell, 0);
  const cost = goods.reduce((sum, one) => sum + one.cost, 0);
  return {
    id,
    name_bn,
    bundle_price: decimalText(price),
    individual_sell_total: decimalText(separatePrice),
    savings_amount: decimalText(separatePrice - price),
    savings_percent: separatePrice > 0 ? (((separatePrice - price) / separatePrice) * 100).toFixed(1) : null,
    margin_amount: (price - cost).toFixed(2),
  };
}

const fields = {
  name_bn: nonEmptyText,
  bundle_price: amount,
  items: z.array(z.strictObject({ product_id: oneId, variant_id: oneId, qty: amount })).min(1),
};

function checkItems(company: Store, items: Bundle['items']): void {
  for (const { product_id, variant_id } of items) {
    const product = productOf(company, product_id);
    if (!product.variants.some(({ id }) => id === variant_id)) {
      throw new Refusal(400, `${product.name_bn} has no variant ${variant_id}.`, 'unknown_variant');
    }
  }
}

export default [
  crm.get('/api/v1/bundles/', {}, ({ company }) => company.get(bundles).map(bundleJson)),
  crm.get('/api/v1/bundles/performance/', {}, ({ company }) =>
    company
      .get(bundles)
      .map((one) => performance(company, one))
      // Highest savings first: the page marks the first one as the best.
      .sort((one, other) => Number(other.savings_amount) - Number(one.savings_amount)),
  ),
  crm.get('/api/v1/bundles/:id/', {}, ({ company, id }) => bundleJson(bundleOf(company, id))),

  crm.post(
    '/api/v1/bundles/',
    { permission: 'feature.product', body: fields },
    ({ company, body: { bundle_price, ...rest } }) => {
      checkItems(company, rest.items);
      const all = company.get(bundles);
      const created = {
        ...rest,
        id: company.next('bundle', all.at(-1)?.id),
        price: bundle_price,
        active: true,
      };
      all.push(created);
      return bundleJson(created);
    },
  ),
  crm.patch(
    '/api/v1/bundles/:id/',
    { permission: 'feature.product', body: fields },
    ({ company, id, body: { bundle_price, ...rest } }) => {
      checkItems(company, rest.items);
      return bundleJson(Object.assign(bundleOf(company, id), rest, { price: bundle_price }));
    },
  ),
  crm.delete('/api/v1/bundles/:id/', { permission: 'feature.product' }, ({ company, id }) => {
    const all = company.get(bundles);
    all.splice(all.indexOf(bundleOf(company, id)), 1);
  }),
];
