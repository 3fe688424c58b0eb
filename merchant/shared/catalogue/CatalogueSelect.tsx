import { Select, type SelectProps } from '@mantine/core';
import type { Product } from '../../api/stock/products';
import { filterProducts } from '../orders/products/filterProducts';

interface CatalogueSelectProps extends Omit<SelectProps, 'data' | 'value' | 'onChange'> {
  products: readonly Product[];
  value: number | null;
  onChange: (productId: number | null) => void;
  /** How a product is written in the list. */
  describe: (product: Product) => string;
}

/** More are found by their words. */
const SHOWN_AT_ONCE = 50;

/** One product of the whole catalogue, whatever its variants. */
export const CatalogueSelect = ({ products, value, onChange, describe, ...field }: CatalogueSelectProps) => (
  <Select
    searchable
    clearable
    limit={SHOWN_AT_ONCE}
    filter={filterProducts}
    data={products.map((product) => ({
      value: String(product.id),
      label: describe(product),
      name_en: product.name_en,
    }))}
    {...field}
    value={value === null ? null : String(value)}
    onChange={(chosen) => onChange(chosen === null ? null : Number(chosen))}
  />
);
