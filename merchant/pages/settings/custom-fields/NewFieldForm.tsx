import { Checkbox, Group, Select, SimpleGrid, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import {
  CUSTOM_FIELD_ENTITY_TYPES,
  CUSTOM_FIELD_TYPES,
  type CustomFieldEntity,
  customFieldChanges,
} from '../../../api/settings/customFields';

const NEW_FIELD = {
  entity_type: 'contact' as CustomFieldEntity,
  field_key: '',
  label_bn: '',
  label_en: '',
  field_type: 'text' as (typeof CUSTOM_FIELD_TYPES)[number],
  is_required: false,
  display_order: '0',
};

export function NewFieldForm() {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NEW_FIELD,
    // The next field usually has the same type.
    keepForNext: ['entity_type', 'field_type'],
    change: customFieldChanges.create,
    input: (_, field) => ({
      ...field,
      field_key: field.field_key.trim(),
      label_bn: field.label_bn.trim(),
      label_en: field.label_en.trim() || null,
      display_order: Number(field.display_order) || 0,
    }),
  });
  const { field_key, label_bn } = form.values;

  return (
    <FormFrame
      form={form}
      saveText={t('settings.create')}
      isIncomplete={!field_key.trim() || !label_bn.trim()}
    >
      <SimpleGrid cols={{ base: 1, sm: 3 }}>
        <Select
          label={t('settings.entityType')}
          allowDeselect={false}
          data={CUSTOM_FIELD_ENTITY_TYPES.map(({ value, labelKey }) => ({ value, label: t(labelKey) }))}
          {...form.field('entity_type')}
        />
        <TextInput label={t('settings.fieldKey')} dir="ltr" {...form.field('field_key')} />
        <Select
          label={t('settings.fieldType')}
          allowDeselect={false}
          data={CUSTOM_FIELD_TYPES}
          {...form.field('field_type')}
        />
        <TextInput dir="auto" label={t('settings.labelBn')} {...form.field('label_bn')} />
        <TextInput dir="auto" label={t('settings.labelEn')} {...form.field('label_en')} />
        <NumberField decimals={0} label={t('settings.displayOrder')} {...form.field('display_order')} />
      </SimpleGrid>
      <Group>
        <Checkbox label={t('settings.required')} {...form.field('is_required')} />
      </Group>
    </FormFrame>
  );
}
