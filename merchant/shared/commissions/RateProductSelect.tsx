import { useQuery } from '@tanstack/react-query';
import { SearchSelect, type SearchSelectProps } from '../../../common/office/choices/SearchSelect';
import { getChoices } from '../../../common/office/form/getChoices';
import { productQueries } from '../../api/stock/products';

/** Selects the product of a rate from the whole catalogue. */
export function RateProductSelect(props: Omit<SearchSelectProps<string>, 'data'>) {
  const { all, field } = getChoices(useQuery({ ...productQueries.list(), staleTime: 60_000 }));
  return (
    <SearchSelect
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
