import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../common/office/form/getChoices';
import { type Category, chartQueries, preferredName } from '../../api/books/chart';
import { IdSelect, type IdSelectProps } from './IdSelect';

/** Selects a category of income or expenses. The label includes its parent. */
export function CategorySelect({ kind, ...select }: IdSelectProps & { kind?: Category['kind'] | undefined }) {
  const categories = useQuery(chartQueries.categories());
  const all = new Map((categories.data ?? []).map((category) => [category.id, category]));
  const choices = [...all.values()]
    .filter(({ id, active, ...one }) => id === select.value || (active && (!kind || one.kind === kind)))
    .map((category) => {
      const parent = category.parent === null ? undefined : all.get(category.parent);
      const name = preferredName(category);
      return {
        id: category.id,
        label: parent ? `${preferredName(parent)} › ${name}` : name,
        otherName: category.name,
      };
    });
  return <IdSelect {...select} {...getChoices(categories, select.error).field} choices={choices} />;
}
