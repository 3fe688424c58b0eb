import { Checkbox, Switch, Text, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { type Category, chartChanges } from '../../api/books/chart';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';

interface EditCategoryProps {
  category: Category;
  opened: boolean;
  onClose(): void;
  onFailure(error: unknown): void;
}

export function EditCategory({ category, opened, onClose, onFailure }: EditCategoryProps) {
  const { t } = useTranslation();
  const { id, kind, name, name_bn, active, is_asset_khat, sort_order } = category;
  const record = { name, name_bn: name_bn ?? '', active, is_asset_khat, sort_order: String(sort_order) };
  const fieldsOf = (values: typeof record) => ({
    name: values.name.trim(),
    name_bn: values.name_bn.trim(),
    active: values.active,
    sort_order: Number(values.sort_order),
    is_asset_khat: kind === 'expense' && values.is_asset_khat,
  });
  const form = useRecordForm({
    record,
    change: chartChanges.updateCategory,
    check: (values) => ({
      sort_order: /^\d+$/.test(values.sort_order) ? null : t('coa.categories.validation.sortOrderInteger'),
    }),
    input: (_, values) => ({ id, opened: fieldsOf(record), edited: fieldsOf(values) }),
    onSaved() {
      showSuccessToast(t('coa.categories.updated'));
      onClose();
    },
    onFailure,
  });
  return (
    <FormDialog title={t('coa.categories.editTitle')} opened={opened} onClose={onClose} form={form}>
      <TextInput required data-autofocus label={t('coa.categories.nameEnLabel')} {...form.field('name')} />
      <TextInput label={t('coa.categories.nameBnLabel')} {...form.field('name_bn')} />
      {kind === 'expense' && (
        <Checkbox
          label={t('coa.categories.assetCategory')}
          description={t('coa.categories.assetCategoryDescription')}
          {...form.field('is_asset_khat')}
        />
      )}
      <TextInput inputMode="numeric" label={t('coa.categories.sortOrder')} {...form.field('sort_order')} />
      <Switch label={t('common.option.active')} {...form.field('active')} />
      <Text size="xs" c="dimmed">
        {t('coa.categories.usedHint')}
      </Text>
    </FormDialog>
  );
}
