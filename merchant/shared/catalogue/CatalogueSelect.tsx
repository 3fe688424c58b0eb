import { type RecordPickerProps, SearchSelect } from '../../../common/office/choices/SearchSelect';
import type { Product } from '../../api/stock/products';

interface CatalogueSelectProps extends RecordPickerProps {
  products: readonly Product[];
  /** Returns the label of a product in the list. */
  describe: (product: Product) => string;
}

/** Selects a product of the whole catalogue, regardless of its variants. */
export const CatalogueSelect = ({ products, describe, ...field }: CatalogueSelectProps) => (
  <SearchSelect
    clearable
    data={products.map((product) => ({
      value: product.id,
      label: describe(product),
      otherName: product.name_en,
    }))}
    {...field}
  />
);
