import type { UseQueryResult } from '@tanstack/react-query';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import type { Category } from '../../api/books/chart';
import { itemChanges } from '../../api/books/items';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';
import { ItemCategorySelect } from './ItemCategorySelect';
import { ItemFieldset, itemFields, NEW_ITEM } from './ItemFieldset';

interface NewItemProps {
  categories: UseQueryResult<Category[]>;
  opened: boolean;
  onClose(): void;
  onFailure(error: unknown): void;
}

export function NewItem({ categories, opened, onClose, onFailure }: NewItemProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { ...NEW_ITEM, category_id: null as number | null },
    change: itemChanges.createItem,
    check: ({ category_id, name, unit }) => ({
      category_id: category_id === null ? t('coa.items.validation.categoryRequired') : null,
      name: name.trim() ? null : t('coa.items.validation.nameRequired'),
      unit: unit.trim() ? null : t('coa.items.validation.unitRequired'),
    }),
    input: (_, { category_id, ...item }) => ({ ...itemFields(item), category_id: Number(category_id) }),
    onSaved() {
      showSuccessToast(t('coa.items.created'));
      onClose();
    },
    onFailure,
  });
  return (
    <FormDialog
      title={t('coa.items.newTitle')}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
    >
      <ItemCategorySelect
        required
        clearable
        data-autofocus
        categories={categories}
        label={t('common.field.category')}
        {...form.field('category_id')}
      />
      <ItemFieldset form={form} />
    </FormDialog>
  );
}
