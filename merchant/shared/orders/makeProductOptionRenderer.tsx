import { Group, Text } from '@mantine/core';
import { findProductAndVariant, type Product, productThumbnailUrl } from '../../api/stock/products';
import { ProductThumb } from '../cells/ProductThumb';

/** Renders the options of a product select with the product's picture. */
export const makeProductOptionRenderer =
  (products: readonly Product[]) =>
  ({ option }: { option: { value: string; label: string } }) => {
    const { product } = findProductAndVariant(products, option.value);
    return (
      <Group gap="sm" wrap="nowrap" data-testid={`product-option-${option.value}`}>
        <ProductThumb src={productThumbnailUrl(product)} alt={product?.name_bn || option.label} />
        <Text size="sm" lineClamp={2}>
          {option.label}
        </Text>
      </Group>
    );
  };
