import { Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { byId } from '../byId';
import { required } from '../fields';

export interface Variant {
  id: number;
  sku: string;
  attrs: Record<string, string>;
  cost_price: string | null;
  sell_price: string | null;
  active: boolean;
}

export interface Product {
  id: number;
  sku: string;
  name_bn: string;
  name_en: string;
  category: string;
  brand: string;
  barcode: string;
  cost_price: string;
  sell_price: string;
  status: 'draft' | 'published' | 'archived';
  active: boolean;
  images: string[];
  variants: Variant[];
}

type Seed = [
  sku: string,
  nameBn: string,
  nameEn: string,
  category: string,
  price: number,
  sizes: string,
  known?: Partial<Product>,
];

/** Variants are written as "250 g=350": attribute and price. Without a price they cost the same as the product. */
const PRODUCTS: Record<number, Seed[]> = {
  1: [
    [
      'HNY-SUN',
      'সুন্দরবনের খলিসা মধু',
      'Sundarban Khalisha honey',
      'Honey',
      1250,
      '250 g=350;500 g=680;1 kg=1250',
    ],
    ['HNY-LIT', 'লিচু ফুলের মধু', 'Litchi blossom honey', 'Honey', 850, '500 g=450;1 kg=850'],
    ['HNY-MUS', 'সরিষা ফুলের মধু', 'Mustard blossom honey', 'Honey', 700, '500 g=380;1 kg=700'],
    ['HNY-BLK', 'কালোজিরা ফুলের মধু', 'Black cumin honey', 'Honey', 1400, '250 g=390;500 g=740;1 kg'],
    ['HNY-COM', 'চাকের মধু', 'Honeycomb', 'Honey', 950, ''],
    ['OIL-MUS', 'ঘানি ভাঙা সরিষার তেল', 'Wood-pressed mustard oil', 'Oil', 330, '1 l=330;2 l=650;5 l=1580'],
    ['OIL-BLK', 'কালোজিরার তেল', 'Black cumin oil', 'Oil', 420, '100 ml=420;200 ml=790'],
    ['OIL-COC', 'নারিকেল তেল', 'Coconut oil', 'Oil', 480, ''],
    ['GHE-COW', 'গাওয়া ঘি', 'Cow ghee', 'Ghee', 1500, '250 g=400;500 g=770;1 kg=1500'],
    ['NUT-MIX', 'মধুময় বাদাম', 'Nuts in honey', 'Nuts', 690, '400 g=690;800 g=1320'],
    ['DAT-AJW', 'আজওয়া খেজুর', 'Ajwa dates', 'Dates', 1800, '500 g=950;1 kg=1800'],
    ['DAT-MED', 'মেডজুল খেজুর', 'Medjool dates', 'Dates', 1650, ''],
    ['SED-CHI', 'চিয়া সিড', 'Chia seeds', 'Seeds', 390, '250 g=210;500 g=390'],
    ['SED-FLX', 'তিসি', 'Flax seeds', 'Seeds', 160, ''],
    ['SPC-TUR', 'হলুদ গুঁড়া', 'Turmeric powder', 'Spices', 220, ''],
    ['SPC-CHL', 'মরিচ গুঁড়া', 'Chilli powder', 'Spices', 260, ''],
    ['TEA-SRE', 'শ্রীমঙ্গলের চা', 'Sreemangal tea', 'Tea', 320, '200 g=170;400 g=320'],
    ['GUR-DAT', 'খেজুরের গুড়', 'Date palm jaggery', 'Sweeteners', 380, ''],
    ['TSH-BEE', 'মৌমাছি টি-শার্ট', 'Bee T-shirt', 'Gifts', 450, 'M / yellow=450;L / yellow=450;XL / black=480'],
    ['BOX-GFT', 'উপহার বাক্স', 'Gift wrapping', 'Gifts', 60, '', { cost_price: '0.00' }],
    ['HNY-NEW', 'পদ্ম ফুলের মধু', 'Lotus honey', 'Honey', 1900, '', { status: 'draft' }],
    ['HNY-OLD', 'মিশ্র ফুলের মধু', 'Wildflower honey', 'Honey', 600, '', { status: 'archived', active: false }],
  ],
  2: [
    ['KAN-NAK', 'নকশি কাঁথা', 'Embroidered quilt', 'Textiles', 2800, 'single=2800;double=4200'],
    ['BAG-JUT', 'পাটের ব্যাগ', 'Jute bag', 'Bags', 350, ''],
    ['POT-CLY', 'মাটির হাঁড়ি', 'Clay pot', 'Pottery', 240, ''],
    ['MAT-SHT', 'শীতল পাটি', 'Cool mat', 'Mats', 1900, ''],
  ],
};

/** `share` is the purchase cost as a share of the price. */
function variantOf(sku: string, text: string, id: number, price: number, share: number): Variant {
  const [size = '', own] = text.split('=');
  const [first = '', color] = size.split(' / ');
  return {
    id,
    sku: `${sku}-${size.replace(/\W+/g, '').toUpperCase()}`,
    attrs: { size: first, ...(color && { color }) },
    cost_price: (Number(own ?? price) * share).toFixed(2),
    sell_price: own ? `${own}.00` : null,
    // Discontinued, but still needed for old orders.
    active: size !== '5 l',
  };
}

export const products = table((company) => {
  let variantId = 0;
  return (PRODUCTS[company.tenantId] ?? []).map(
    ([sku, name_bn, name_en, category, price, sizes, known], index): Product => {
      const cost = Math.round(price * 0.62);
      return {
        id: index + 1,
        sku,
        name_bn,
        name_en,
        category,
        brand: '',
        barcode: '',
        cost_price: `${cost}.00`,
        sell_price: `${price}.00`,
        status: 'published',
        active: true,
        images: [`/media/products/${sku.toLowerCase()}.svg`],
        variants: sizes
          ? sizes.split(';').map((size) => variantOf(sku, size, ++variantId, price, cost / price))
          : [],
        ...known,
      };
    },
  );
});

export const productOf = (company: Store, id: number): Product => byId(company.get(products), id, 'Product');

/** Purchase cost of one piece. */
export const unitCost = (product: Product, variant?: Variant | null): number =>
  Number(variant?.cost_price ?? product.cost_price);

/** Finds the product and variant of an order line, and refuses them if they can't be sold. */
export function findSellable(company: Store, productId: number, variantId: number | null) {
  const product = company.get(products).find(({ id }) => id === productId);
  if (!product) throw new Refusal(400, `There is no product ${productId}.`, 'unknown_product');
  const variant = product.variants.find(({ id }) => id === variantId) ?? null;
  if (variantId !== null && !variant) {
    throw new Refusal(400, `${product.name_bn} has no variant ${variantId}.`, 'unknown_variant');
  }
  if (!product.active || variant?.active === false) {
    throw new Refusal(409, `${product.name_bn} is no longer sold.`, 'product_inactive');
  }
  return { product, variant, price: Number(variant?.sell_price ?? product.sell_price) };
}

/** Refuses a product with variants if none is chosen. Only customers who order themselves may leave it open. */
export function requireVariant(
  company: Store,
  { product_id, variant_id }: { product_id: number; variant_id?: number | null | undefined },
): void {
  const product = company.get(products).find(({ id }) => id === product_id);
  if (!variant_id && product?.variants.some(({ active }) => active)) {
    throw new Refusal(400, `Choose a variant of ${product.name_bn}.`, 'missing_variant');
  }
}

type Fields = Partial<Omit<Product, 'id' | 'active' | 'images' | 'variants'>>;

export function createProduct(company: Store, fields: Fields): Product {
  const product: Product = {
    id: company.next('product', company.get(products).at(-1)?.id),
    sku: required(fields.sku, 'The SKU'),
    name_bn: required(fields.name_bn, 'The name'),
    name_en: '',
    category: '',
    brand: '',
    barcode: '',
    cost_price: '0',
    sell_price: '0',
    status: 'draft',
    active: true,
    images: [],
    variants: [],
  };
  refuseTakenSku(company, product.sku);
  company.get(products).push(product);
  return updateProduct(company, product, fields);
}

export function updateProduct(company: Store, product: Product, fields: Fields): Product {
  const sku = required(fields.sku ?? product.sku, 'The SKU');
  const name_bn = required(fields.name_bn ?? product.name_bn, 'The name');
  if (sku !== product.sku) refuseTakenSku(company, sku);
  Object.assign(product, fields, { sku, name_bn });
  product.active = product.status !== 'archived';
  return product;
}

export function addVariant(
  company: Store,
  product: Product,
  fields: Omit<Variant, 'id' | 'active' | 'attrs'> & { attrs: { size?: string; color?: string } },
): Variant {
  refuseTakenSku(company, required(fields.sku, 'The SKU'));
  const lastId = Math.max(
    0,
    ...company.get(products).flatMap(({ variants }) => variants.map(({ id }) => id)),
  );
  const variant = { ...fields, id: company.next('variant', lastId), active: true };
  product.variants.push(variant);
  return variant;
}

function refuseTakenSku(company: Store, sku: string): void {
  const taken = company
    .get(products)
    .some((product) => [product, ...product.variants].some((one) => one.sku === sku.trim()));
  if (taken) throw new Refusal(409, `The SKU ${sku} is taken.`, 'duplicate_sku');
}
