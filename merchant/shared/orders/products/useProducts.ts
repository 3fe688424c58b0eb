import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { productQueries, toProductOptions } from '../../../api/stock/products';
import { makeProductOptionRenderer } from '../makeProductOptionRenderer';

export const useProducts = () => useQuery(productQueries.forOrders());

/** Products as the lines of an order offer them; the same object until a product changes. */
export function useCatalogue() {
  const { data: products, error, refetch } = useProducts();
  return useMemo(
    () => ({
      /** Until they are there nobody can say that one is missing. */
      isLoaded: products !== undefined,
      error,
      retry: () => void refetch(),
      products: products ?? [],
      options: toProductOptions(products ?? []),
      renderOption: makeProductOptionRenderer(products ?? []),
    }),
    [products, error, refetch],
  );
}

export type Catalogue = ReturnType<typeof useCatalogue>;
