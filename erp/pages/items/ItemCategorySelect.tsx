import type { UseQueryResult } from '@tanstack/react-query';
import { getChoices } from '../../../common/office/form/getChoices';
import { type Category, preferredName } from '../../api/books/chart';
import { useTranslation } from '../../frame/useTranslation';
import { IdSelect, type IdSelectProps } from '../../shared/pickers/IdSelect';

interface ItemCategorySelectProps extends IdSelectProps {
  categories: UseQueryResult<Category[]>;
}

/** Items may belong to income or expense categories, so each option shows its type. */
export function ItemCategorySelect({ categories, ...select }: ItemCategorySelectProps) {
  const { t } = useTranslation();
  const choices = (categories.data ?? [])
    .filter(({ active }) => active)
    .map((category) => ({
      id: category.id,
      label: `${preferredName(category)} (${t(`coa.categories.kind.${category.kind}`)})`,
      otherName: category.name,
    }));
  return <IdSelect {...select} {...getChoices(categories, select.error).field} choices={choices} />;
}
