import { Select, type SelectProps } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { offered } from '../../../common/office/form/offered';
import { productQueries } from '../../api/stock/products';
import { filterProducts } from '../orders/products/filterProducts';

/** For rates: the whole catalogue in one list. */
export function RateProductSelect(props: SelectProps) {
  const { all, field } = offered(useQuery({ ...productQueries.list(), staleTime: 60_000 }));
  return (
    <Select
      searchable
      {...field}
      filter={filterProducts}
      data={all.map(({ id, name_bn, name_en, sku }) => ({
        value: String(id),
        label: name_bn || sku || `#${id}`,
        name_en,
      }))}
      {...props}
    />
  );
}
