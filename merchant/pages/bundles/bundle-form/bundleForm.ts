import type { Bundle, BundleFields } from '../../../api/stock/bundles';

export interface ItemRow {
  /** React key, as the rows have no id of their own. */
  key: number;
  product_id: number | null;
  variant_id: number | null;
  qty: string;
}

export interface BundleValues {
  name_bn: string;
  bundle_price: string;
  items: ItemRow[];
}

export const emptyRow = (key: number): ItemRow => ({ key, product_id: null, variant_id: null, qty: '1' });

export const valuesOf = (bundle: Bundle | undefined): BundleValues => ({
  name_bn: bundle?.name_bn ?? '',
  bundle_price: bundle?.bundle_price ?? '',
  items: bundle ? bundle.items.map((item, key) => ({ ...item, key })) : [emptyRow(0)],
});

/** Such a row would be dropped when saving. */
export const lacksVariant = ({ product_id, variant_id }: ItemRow) =>
  product_id !== null && variant_id === null;

/** Leaves out empty rows. */
export const bundleOf = ({ name_bn, bundle_price, items }: BundleValues): BundleFields => ({
  name_bn,
  bundle_price,
  items: items.flatMap(({ product_id, variant_id, qty }) =>
    product_id && variant_id ? [{ product_id, variant_id, qty: Number(qty) ? qty : '1' }] : [],
  ),
});
