import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { orderKeys } from '../../../api/orders';
import { listProducts, toProductOptions } from '../../../api/products';
import { makeProductOptionRenderer } from '../makeProductOptionRenderer';

export const useProducts = () => useQuery({ queryKey: orderKeys.products(), queryFn: () => listProducts() });

/** Products as the lines of an order offer them; the same object until a product changes. */
export function useCatalogue() {
  const { data: products } = useProducts();
  return useMemo(
    () => ({
      products: products ?? [],
      options: toProductOptions(products ?? []),
      renderOption: makeProductOptionRenderer(products ?? []),
    }),
    [products],
  );
}

export type Catalogue = ReturnType<typeof useCatalogue>;
