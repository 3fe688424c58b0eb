import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../../common/office/form/getChoices';
import { itemQueries } from '../../../api/books/items';
import { IdSelect, type IdSelectProps } from '../../../shared/pickers/IdSelect';

/** Selects an item, optionally of one category. */
export function ItemSelect({ categoryId, ...select }: IdSelectProps & { categoryId?: number | undefined }) {
  // Includes inactive items, as the record may already have one.
  const items = useQuery(itemQueries.list({ category_id: categoryId ?? null, include_inactive: true }));
  const choices = (items.data ?? [])
    .filter(({ id, active }) => active || id === select.value)
    .map(({ id, name, unit }) => ({ id, label: unit ? `${name} (${unit})` : name }));
  return <IdSelect {...select} {...getChoices(items, select.error).field} choices={choices} />;
}
