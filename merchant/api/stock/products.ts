import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { ExplainedError } from '../../../common/failures/failureText';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { containsValues } from '../../../common/values/containsValues';
import { latinDigits } from '../../../common/values/latinDigits';
import { resolveMediaUrl } from '../../frame/client';
import { createOrEdit } from '../createOrEdit';
import { orderKeys } from '../orders/orders';
import { get, patch, post } from '../request';
import { listStoreConnections, type StoreConnection, storeChanges } from '../settings/storeConnections';

/** The catalogue, and its options in the selects of order forms. */

export interface ProductVariant {
  id: number;
  sku: string;
  /** Such as size and colour. */
  attrs: Record<string, string>;
  cost_price: string | null;
  /** Null if the product's price applies. */
  sell_price: string | null;
  active: boolean;
}

export type ProductStatus = 'draft' | 'published' | 'archived';

export interface Product {
  id: number;
  sku: string;
  name_bn: string;
  name_en?: string | null;
  category?: string | null;
  brand?: string | null;
  barcode?: string | null;
  cost_price: string;
  sell_price: string;
  status: ProductStatus;
  active: boolean;
  /** The first one is the main image. */
  images?: string[];
  variants?: ProductVariant[];
}

/** Fields without a value are left out. */
export interface ProductFields {
  sku: string;
  name_bn: string;
  name_en?: string;
  category?: string;
  brand?: string;
  barcode?: string;
  cost_price?: string;
  sell_price: string;
  status: ProductStatus;
}

export interface ProductFilters {
  status?: string;
  category?: string;
  q?: string;
}

export const productKeys = {
  all: ['products'],
  lists: () => ['products', 'list'],
  list: (filters: ProductFilters) => ['products', 'list', filters],
  details: () => ['products', 'detail'],
  detail: (id: number) => ['products', 'detail', id],
};

export const listProducts = ({ status, category, q }: ProductFilters = {}) =>
  get<Product[]>(
    `/api/v1/products/${buildQuery({ status: whenSet(status), category: whenSet(category), q: whenSet(q) })}`,
  );
export const getProduct = (id: number) => get<Product>(`/api/v1/products/${id}/`);
export const createProduct = (product: ProductFields) => post<Product>('/api/v1/products/', product);
/** Creates a product from within an order form. */
export const quickProduct = defineChange({
  send: createProduct,
  invalidates: () => [orderKeys.products(), productKeys.lists()],
  retry: newIn(({ sku }: ProductFields) => listProducts({ q: sku }), containsValues),
});

export const productQueries = {
  /** The whole catalogue, for order entry. */
  forOrders: () => queryOptions({ queryKey: orderKeys.products(), queryFn: () => listProducts() }),
  list: (filters: ProductFilters = {}) =>
    queryOptions({ queryKey: productKeys.list(filters), queryFn: () => listProducts(filters) }),
  detail: (id: number) => queryOptions({ queryKey: productKeys.detail(id), queryFn: () => getProduct(id) }),
};

type NewVariant = Pick<ProductVariant, 'sku' | 'attrs' | 'cost_price' | 'sell_price'>;

/** Order forms have their own query for the catalogue. */
const touchedByProduct = () => [productKeys.all, orderKeys.products()];

export const productChanges = {
  /** Creates a product, or updates an existing one if the input has an id. */
  save: createOrEdit(
    defineChange({
      send: ({ edited }: { edited: ProductValues }) => createProduct(productFields(edited)),
      invalidates: touchedByProduct,
      retry: newIn(
        ({ edited: { sku } }) => listProducts({ q: sku }),
        (product, { edited }) => containsValues(product, edited),
      ),
    }),
    defineChange({
      async send({ id, opened, edited }: Edit<ProductValues>) {
        const merged = mergeEdit(opened, edited, productValues(await getProduct(id)));
        return patch<Product>(`/api/v1/products/${id}/`, productFields(merged));
      },
      invalidates: touchedByProduct,
      retry: 'idempotent',
    }),
  ),
  addVariant: defineChange({
    send: ({ productId, ...variant }: NewVariant & { productId: number }) =>
      post<ProductVariant>(`/api/v1/products/${productId}/variants/`, variant),
    invalidates: touchedByProduct,
    retry: newIn(async ({ productId }) => (await getProduct(productId)).variants ?? [], containsValues),
  }),
  /** Starts the import of the web store's products, which runs in the background for some minutes. */
  takeFromStore: defineChange({
    async send() {
      const store = (await listStoreConnections()).find(hasProductImport);
      if (!store) throw new ExplainedError('No active WooCommerce store connected');
      await storeChanges.sync.run(store.id);
    },
    invalidates: () => [productKeys.lists()],
    retry: 'idempotent',
  }),
};

/** Whether products can be imported from a web store. */
export const hasProductImport = ({ active, provider_code }: StoreConnection) =>
  active && provider_code === 'woocommerce';

/** The value of a select's option for a product or one of its variants. */
export const encodeProductOptionValue = (productId: number, variantId?: number | null) =>
  variantId == null ? `p:${productId}` : `v:${productId}:${variantId}`;

const toId = (text: string | undefined) => (text && Number.isFinite(Number(text)) ? Number(text) : null);

/** Also accepts a plain product id. */
export function parseProductOptionValue(value: string | null | undefined): {
  productId: number | null;
  variantId: number | null;
} {
  const [kind, product, variant] = (value ?? '').split(':');
  if (kind === 'p' || kind === 'v') return { productId: toId(product), variantId: toId(variant) };
  return { productId: toId(value ?? ''), variantId: null };
}

export function findProductAndVariant(products: readonly Product[], value: string | null | undefined) {
  const { productId, variantId } = parseProductOptionValue(value);
  const product = products.find((each) => each.id === productId) ?? null;
  const variant = product?.variants?.find((each) => each.id === variantId) ?? null;
  return { product, variant };
}

export const unitSellPrice = (product: Product, variantId?: number | null) =>
  product.variants?.find((variant) => variant.id === variantId)?.sell_price || product.sell_price;

function variantOptionLabel(product: Product, variant: ProductVariant): string {
  const attributes = Object.values(variant.attrs ?? {}).filter(Boolean);
  const name = attributes.length > 0 ? attributes.join(' / ') : variant.sku;
  return `${product.name_bn} — ${name} (${variant.sku}) — ${variant.sell_price || product.sell_price}`;
}

interface ProductOption {
  value: string;
  label: string;
  /** The English name. It isn't shown, but found when users type in Latin letters. */
  otherName: Product['name_en'];
}

/** One option for each active variant, or for the product itself if it has none. */
export function toProductOptions(products: readonly Product[]): ProductOption[] {
  return products.flatMap((product) => {
    const otherName = product.name_en;
    const variants = (product.variants ?? []).filter((variant) => variant.active);
    if (variants.length === 0) {
      const label = `${product.name_bn} (${product.sku}) — ${product.sell_price}`;
      return [{ value: encodeProductOptionValue(product.id), label, otherName }];
    }
    return variants.map((variant) => ({
      value: encodeProductOptionValue(product.id, variant.id),
      label: variantOptionLabel(product, variant),
      otherName,
    }));
  });
}

export const productThumbnailUrl = (product: Pick<Product, 'images'> | null | undefined) =>
  resolveMediaUrl(product?.images?.[0]);

export const PRODUCT_STATUS_OPTIONS = [
  { value: 'draft', labelKey: 'products.statusDraft' },
  { value: 'published', labelKey: 'products.statusPublished' },
  { value: 'archived', labelKey: 'products.statusArchived' },
] as const;
export const productStatusColor = colorsOf({ published: 'teal', draft: 'yellow' });

export const EMPTY_PRODUCT_FORM = {
  sku: '',
  name_bn: '',
  name_en: '',
  category: '',
  brand: '',
  barcode: '',
  cost_price: '0',
  sell_price: '0',
  status: 'draft' as ProductStatus,
};

type ProductValues = typeof EMPTY_PRODUCT_FORM;

/** The barcode field starts empty, and leaving it empty keeps the stored one. */
export const productValues = (product: Product): ProductValues => ({
  sku: product.sku,
  name_bn: product.name_bn,
  name_en: product.name_en ?? '',
  category: product.category ?? '',
  brand: product.brand ?? '',
  barcode: '',
  cost_price: product.cost_price || '0',
  sell_price: product.sell_price || '0',
  status: product.status || 'draft',
});

/** Empty fields are omitted, and so left unchanged. */
function productFields(values: ProductValues): ProductFields {
  const { sku, name_bn, name_en, category, brand, barcode, cost_price, sell_price, status } = values;
  return {
    sku,
    name_bn,
    ...(name_en && { name_en }),
    ...(category && { category }),
    ...(brand && { brand }),
    // With Latin digits, as scanners read it.
    ...(barcode && { barcode: latinDigits(barcode) }),
    cost_price: cost_price || '0',
    sell_price: sell_price || '0',
    status,
  };
}

/** Size and colour if there are any, otherwise all attributes with their names. */
export function formatVariantAttrs(attrs: Readonly<Record<string, string>>): string {
  const sizeAndColor = [attrs.size, attrs.color].filter(Boolean).join(' / ');
  const otherAttrs = Object.entries(attrs).map(([name, value]) => `${name}: ${value}`);
  return sizeAndColor || otherAttrs.join(', ') || '—';
}

/** The margin in percent; null if the prices are missing or invalid. */
export function marginPercent(cost: string, sell: string): string | null {
  const margin = ((Number(sell) - Number(cost)) / Number(sell)) * 100;
  return Number(sell) > 0 && Number.isFinite(margin) ? margin.toFixed(1) : null;
}
