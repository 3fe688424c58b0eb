import { Checkbox, Group, Select, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { SearchSelect } from '../../../common/office/choices/SearchSelect';
import { getChoices } from '../../../common/office/form/getChoices';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { type Category, chartChanges, chartQueries, preferredName } from '../../api/books/chart';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../FormDialog';

interface CreateCategoryModalProps {
  opened: boolean;
  onClose(): void;
  /** Set if only one kind makes sense. */
  initialKind?: Category['kind'];
  onSuccess?(category: Category): void;
}

const TOP_LEVEL = '';

export function CreateCategoryModal({ opened, onClose, initialKind, onSuccess }: CreateCategoryModalProps) {
  const { t } = useTranslation();
  const categories = getChoices(useQuery(chartQueries.categories()));
  const form = useRecordForm({
    name: initialKind,
    record: {
      kind: initialKind ?? 'expense',
      parent: TOP_LEVEL,
      name: '',
      name_bn: '',
      sort_order: '0',
      is_asset_khat: false,
    },
    change: chartChanges.createCategory,
    check: ({ name, sort_order }) => ({
      name: !name.trim() ? t('coa.categories.validation.nameRequired') : undefined,
      sort_order: !/^\d+$/.test(sort_order) ? t('coa.categories.validation.sortOrderInteger') : undefined,
    }),
    input: (_, { kind, parent, name, name_bn, sort_order, is_asset_khat }) => ({
      kind,
      parent_id: parent === TOP_LEVEL ? null : Number(parent),
      name: name.trim(),
      name_bn: name_bn.trim(),
      sort_order: Number(sort_order),
      is_asset_khat: kind === 'expense' && is_asset_khat,
    }),
    onSaved(category) {
      showSuccessToast(t('coa.categories.created'));
      onSuccess?.(category);
      onClose();
    },
  });
  const { kind } = form.values;
  const parents = categories.all.filter((one) => one.active && one.parent === null && one.kind === kind);

  return (
    <FormDialog
      title={t('coa.categories.newTitle')}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
    >
      <Group grow align="start" gap="sm">
        <Select
          required
          allowDeselect={false}
          label={t('common.field.type')}
          disabled={initialKind !== undefined}
          data={[
            { value: 'expense', label: t('coa.categories.kind.expense') },
            { value: 'income', label: t('coa.categories.kind.income') },
          ]}
          value={kind}
          onChange={(next) =>
            form.set({
              kind: next ?? 'expense',
              parent: TOP_LEVEL,
              ...(next === 'income' && { is_asset_khat: false }),
            })
          }
        />
        <SearchSelect
          label={t('coa.categories.parentCategory')}
          placeholder={t('coa.categories.parentCategoryPlaceholder')}
          data={[
            { value: TOP_LEVEL, label: t('coa.categories.noParent') },
            ...parents.map((one) => ({
              value: String(one.id),
              label: preferredName(one),
              otherName: one.name,
            })),
          ]}
          {...categories.field}
          value={form.values.parent}
          onChange={(parent) => form.set({ parent: parent ?? TOP_LEVEL })}
        />
      </Group>
      <TextInput data-autofocus required label={t('coa.categories.nameEnLabel')} {...form.field('name')} />
      <TextInput label={t('coa.categories.nameBnLabel')} {...form.field('name_bn')} />
      <TextInput inputMode="numeric" label={t('coa.categories.sortOrder')} {...form.field('sort_order')} />
      {kind === 'expense' && (
        <Checkbox
          label={t('coa.categories.assetCategory')}
          description={t('coa.categories.assetCategoryDescription')}
          {...form.field('is_asset_khat')}
        />
      )}
    </FormDialog>
  );
}
