import { Group, Select, type SelectProps } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { findProductAndVariant, productThumbnailUrl } from '../../../api/stock/products';
import { ProductThumb } from '../../cells/ProductThumb';
import { CREATE_PRODUCT, filterProducts, SHOWN_AT_ONCE } from './filterProducts';
import type { Catalogue } from './useProducts';

interface ProductSelectProps extends Pick<SelectProps, 'label' | 'aria-label' | 'autoFocus'> {
  catalogue: Catalogue;
  value: string | null;
  onChange: (value: string | null) => void;
  onSearch?: (text: string) => void;
  /** What a new product can be called; without it none is offered. */
  newName?: string;
  onCreate?: () => void;
}

/** Finds a product by its words, or leads to a new one of that name. */
export function ProductSelect({
  catalogue,
  value,
  onChange,
  onSearch,
  newName,
  onCreate,
  ...field
}: ProductSelectProps) {
  const { t } = useTranslation();
  // A long catalogue is drawn as far as somebody looks at it.
  const [limit, setLimit] = useState(SHOWN_AT_ONCE);
  const { product } = findProductAndVariant(catalogue.products, value);
  const create = {
    value: CREATE_PRODUCT,
    label: t('orders.quickProduct.createNamed', { name: newName }),
  };

  return (
    <Select
      {...field}
      data-field="product"
      searchable
      openOnFocus={false}
      data={newName ? [...catalogue.options, create] : catalogue.options}
      filter={filterProducts}
      limit={limit}
      // Marks the first one also for those who have typed before the products came.
      selectFirstOptionOnChange={catalogue.isLoaded}
      renderOption={({ option }) =>
        option.value === CREATE_PRODUCT ? (
          <Group gap="sm" wrap="nowrap">
            <IconPlus size={16} stroke={1.6} />
            {option.label}
          </Group>
        ) : (
          catalogue.renderOption({ option })
        )
      }
      leftSection={product && <ProductThumb size={22} src={productThumbnailUrl(product)} />}
      scrollAreaProps={{ onBottomReached: () => setLimit(limit + SHOWN_AT_ONCE) }}
      // What is typed takes the place of the chosen product's name.
      onFocus={(event) => event.currentTarget.select()}
      onInput={(event) => {
        setLimit(SHOWN_AT_ONCE);
        onSearch?.(event.currentTarget.value);
      }}
      value={value}
      onChange={(chosen) => (chosen === CREATE_PRODUCT ? onCreate?.() : onChange(chosen))}
    />
  );
}
