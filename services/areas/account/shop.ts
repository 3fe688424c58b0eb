import { z } from 'zod';
import { notFound, Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { account } from '../../services';
import { billOrder } from './billing';

/** The platform's own shop, and its customers' carts. */

interface Variant {
  id: number;
  name: string;
  price: string;
}

interface Product {
  id: number;
  slug: string;
  name: string;
  short_description: string;
  long_description: string;
  image_url: string;
  icon_key: string;
  accent_color: string;
  category: 'business' | 'organization' | 'personal';
  price?: string;
  price_kind: 'fixed' | 'from';
  currency: string;
  kind: 'simple' | 'variable';
  variants: Variant[];
  /** No longer sold, but still in the carts that contain it. */
  withdrawn: boolean;
}

const product = (
  id: number,
  [slug, name, short_description, icon_key, accent_color]: [string, string, string, string, string],
  given: Partial<Product>,
): Product => ({
  id,
  slug,
  name,
  short_description,
  long_description: '',
  image_url: '',
  icon_key,
  accent_color,
  category: 'business',
  price_kind: 'fixed',
  currency: 'BDT',
  kind: 'simple',
  variants: [],
  withdrawn: false,
  ...given,
});

export const shopProducts = table((): Product[] => [
  product(1, ['label-printer', 'Label printer', 'Prints parcel labels of 100 by 75 mm.', 'box', 'blue'], {
    price: '11500.00',
    long_description: 'Thermal, without ink.\nWorks with every courier label of the CRM.',
  }),
  product(2, ['label-rolls', 'Label rolls', 'For the label printer.', 'receipt', 'teal'], {
    price: '450.00',
    price_kind: 'from',
    kind: 'variable',
    variants: [
      { id: 21, name: '500 labels', price: '450.00' },
      { id: 22, name: '1,000 labels', price: '820.00' },
      { id: 23, name: '5,000 labels', price: '3900.00' },
    ],
  }),
  product(
    3,
    ['set-up', 'Set-up day', 'Somebody comes and sets your shop up with you.', 'headset', 'orange'],
    {
      price: '5000.00',
      kind: 'variable',
      variants: [{ id: 31, name: 'In Dhaka', price: '5000.00' }],
    },
  ),
  product(
    4,
    ['fee-module', 'Fee collection', 'Monthly fees for schools and cooperatives.', 'school', 'yellow'],
    {
      category: 'organization',
    },
  ),
  product(5, ['scanner', 'Barcode scanner', 'Reads damaged labels too.', 'store', 'cyan'], {
    price: '2400.00',
  }),
]);

interface Line {
  id: number;
  product_id: number;
  variant_id: number | null;
  qty: number;
}

/** Cart lines by account id. */
const carts = table(() => new Map<number, Line[]>());

function linesOf(store: Store, accountId: number): Line[] {
  const lines = store.get(carts).get(accountId) ?? [];
  store.get(carts).set(accountId, lines);
  return lines;
}

function priceLine(store: Store, line: Omit<Line, 'id'>) {
  const found = store.get(shopProducts).find(({ id }) => id === line.product_id);
  if (!found) throw notFound('Product');
  const variant = found.variants.find(({ id }) => id === line.variant_id);
  if (found.kind === 'variable' && !variant) throw new Refusal(400, 'Choose a variant.');
  const price = variant?.price ?? found.price;
  if (!price) throw new Refusal(400, 'This product has no price. Ask our support for an offer.');
  return { found, variant, unit_price: price, line_total: (Number(price) * line.qty).toFixed(2) };
}

function cartJson(store: Store, accountId: number) {
  const items = linesOf(store, accountId).map((line) => {
    const { found, variant, unit_price, line_total } = priceLine(store, line);
    return {
      id: line.id,
      name: found.name,
      variant_name: variant?.name ?? '',
      image_url: found.image_url,
      unit_price,
      qty: line.qty,
      line_total,
      available: !found.withdrawn,
    };
  });
  return {
    count: items.reduce((sum, { qty }) => sum + qty, 0),
    items,
    total: items.reduce((sum, { line_total }) => sum + Number(line_total), 0).toFixed(2),
    currency: 'BDT',
  };
}

function checkOut(store: Store, accountId: number, lines: readonly Omit<Line, 'id'>[]) {
  const bought = lines.map((line) => ({ ...priceLine(store, line), qty: line.qty }));
  if (bought.length === 0) throw new Refusal(400, 'The cart is empty.');
  if (bought.some(({ found }) => found.withdrawn)) throw new Refusal(409, 'Some items are no longer sold.');
  const items = bought.map(({ found, variant, qty, unit_price, line_total }) => ({
    description: variant ? `${found.name} — ${variant.name}` : found.name,
    qty,
    unit_price,
    line_total,
  }));
  return { invoice: { id: billOrder(store, accountId, items).id } };
}

const quantity = z.number().int().min(1).max(99);
const choiceFields = { product_id: z.number().int(), variant_id: z.number().int().nullable(), qty: quantity };
const isForSale = ({ withdrawn }: Product) => !withdrawn;
const productJson = ({ withdrawn: _, ...fields }: Product) => fields;

export default [
  account.get('/shop/products', {}, ({ store }) => ({
    products: store.get(shopProducts).filter(isForSale).map(productJson),
  })),
  account.get('/shop/products/:slug', {}, ({ store, params }) => {
    const found = store.get(shopProducts).find(({ slug }) => slug === params.slug);
    if (!found) throw notFound('Product');
    return productJson(found);
  }),

  account.get('/shop/cart', {}, ({ store, account: { id } }) => cartJson(store, id)),
  account.post('/shop/cart', { body: choiceFields }, ({ store, account: { id }, body }) => {
    priceLine(store, body);
    const lines = linesOf(store, id);
    const known = lines.find(
      (line) => line.product_id === body.product_id && line.variant_id === body.variant_id,
    );
    if (known) known.qty = Math.min(99, known.qty + body.qty);
    else lines.push({ ...body, id: Math.max(0, ...lines.map((line) => line.id)) + 1 });
    return cartJson(store, id);
  }),
  account.patch('/shop/cart/items/:id', { body: { qty: quantity } }, (call) => {
    const line = linesOf(call.store, call.account.id).find(({ id }) => id === call.id);
    if (!line) throw notFound('Line');
    line.qty = call.body.qty;
    return cartJson(call.store, call.account.id);
  }),
  account.delete('/shop/cart/items/:id', {}, (call) => {
    const lines = linesOf(call.store, call.account.id);
    const place = lines.findIndex(({ id }) => id === call.id);
    if (place >= 0) lines.splice(place, 1);
    return cartJson(call.store, call.account.id);
  }),

  account.post('/shop/checkout', {}, ({ store, account: { id } }) => {
    const placed = checkOut(store, id, linesOf(store, id));
    store.get(carts).delete(id);
    return placed;
  }),
  account.post('/shop/order-now', { body: choiceFields }, ({ store, account: { id }, body }) =>
    checkOut(store, id, [body]),
  ),
];
