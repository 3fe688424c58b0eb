import type { UseQueryResult } from '@tanstack/react-query';
import { type Category, preferredName } from '../../api/books/chart';
import { useTranslation } from '../../frame/useTranslation';
import { IdSelect, type IdSelectProps } from '../../shared/pickers/IdSelect';
import { pickerState } from '../../shared/pickers/pickerState';

interface ItemCategorySelectProps extends IdSelectProps {
  categories: UseQueryResult<Category[]>;
}

/** Goods may belong to categories of both kinds, so each says its own. */
export function ItemCategorySelect({ categories, ...select }: ItemCategorySelectProps) {
  const { t } = useTranslation();
  const choices = (categories.data ?? [])
    .filter(({ active }) => active)
    .map((category) => ({
      id: category.id,
      label: `${preferredName(category)} (${t(`coa.categories.kind.${category.kind}`)})`,
      otherName: category.name,
    }));
  return <IdSelect {...select} {...pickerState(categories, select.error)} choices={choices} />;
}
