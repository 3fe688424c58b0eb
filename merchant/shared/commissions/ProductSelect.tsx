import { Select, type SelectProps } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { productQueries } from '../../api/products';

/** For rates: the whole catalogue in one list. */
export function ProductSelect(props: SelectProps) {
  const { data: products = [] } = useQuery({ ...productQueries.list(), staleTime: 60_000 });
  return (
    <Select
      searchable
      data={products.map(({ id, name_bn, sku }) => ({
        value: String(id),
        label: name_bn || sku || `#${id}`,
      }))}
      {...props}
    />
  );
}
