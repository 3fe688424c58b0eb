import { Group } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useTranslation } from 'react-i18next';
import { SearchSelect, type SearchSelectProps } from '../../../../common/office/choices/SearchSelect';
import { findProductAndVariant, productThumbnailUrl } from '../../../api/stock/products';
import { ProductThumb } from '../../cells/ProductThumb';
import type { Catalogue } from './useProducts';

interface ProductSelectProps
  extends Pick<SearchSelectProps<string>, 'label' | 'aria-label' | 'autoFocus' | 'value' | 'onChange'> {
  catalogue: Catalogue;
  /** Called with the typed text, which may become the name of a new product. */
  onType?: (text: string) => void;
  /** The name for a new product. Without it the option to create one is hidden. */
  newName?: string;
  onCreate?: () => void;
}

/** Limited, as each option loads a picture. */
const MAX_OPTIONS = 15;

/** Searches for a product, or offers to create one with that name. */
export function ProductSelect({ catalogue, onType, newName, onCreate, ...field }: ProductSelectProps) {
  const { t } = useTranslation();
  const { product } = findProductAndVariant(catalogue.products, field.value);
  const create = {
    value: 'new',
    label: t('orders.quickProduct.createNamed', { name: newName }),
    act: () => onCreate?.(),
  };

  return (
    <SearchSelect
      {...field}
      data-field="product"
      data={newName ? [...catalogue.options, create] : catalogue.options}
      limit={MAX_OPTIONS}
      loading={!catalogue.isLoaded && !catalogue.error}
      nothingFoundMessage={catalogue.error ? t('orders.productsLoadError') : undefined}
      renderOption={({ option }) =>
        option.act ? (
          <Group gap="sm" wrap="nowrap">
            <IconPlus size={16} stroke={1.6} />
            {option.label}
          </Group>
        ) : (
          catalogue.renderOption({ option })
        )
      }
      leftSection={product && <ProductThumb size={22} src={productThumbnailUrl(product)} />}
      onInput={(event) => onType?.(event.currentTarget.value)}
    />
  );
}
