import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { productQueries, toProductOptions } from '../../../api/stock/products';
import { makeProductOptionRenderer } from '../makeProductOptionRenderer';

export const useProducts = () => useQuery(productQueries.forOrders());

/** The products for order lines. Returns the same object until a product changes. */
export function useCatalogue() {
  const { data: products, error, refetch } = useProducts();
  return useMemo(
    () => ({
      /** Only then can a product be missing. */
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
