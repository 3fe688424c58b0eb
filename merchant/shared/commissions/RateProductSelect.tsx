import { useQuery } from '@tanstack/react-query';
import { SearchedList, type SearchedListProps } from '../../../common/office/choices/SearchedList';
import { offered } from '../../../common/office/form/offered';
import { productQueries } from '../../api/stock/products';

/** Selects the product of a rate from the whole catalogue. */
export function RateProductSelect(props: Omit<SearchedListProps<string>, 'data'>) {
  const { all, field } = offered(useQuery({ ...productQueries.list(), staleTime: 60_000 }));
  return (
    <SearchedList
      {...field}
      data={all.map(({ id, name_bn, name_en, sku }) => ({
        value: String(id),
        label: name_bn || sku || `#${id}`,
        otherName: name_en,
      }))}
      {...props}
    />
  );
}
