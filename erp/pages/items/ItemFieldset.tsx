import { SimpleGrid, Switch, TextInput } from '@mantine/core';
import type { ReactNode } from 'react';
import type { RecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { useTranslation } from '../../frame/useTranslation';

export const NEW_ITEM = { name: '', unit: 'pcs', low_stock_qty: '', is_inventoriable: false };
type ItemValues = typeof NEW_ITEM;

/** Converts the form's values for the service. */
export const itemFields = ({ name, unit, low_stock_qty, is_inventoriable }: ItemValues) => ({
  name: name.trim(),
  unit: unit.trim() || NEW_ITEM.unit,
  low_stock_qty: low_stock_qty.trim() || null,
  is_inventoriable,
});

/** The fields that the forms for new and existing items share. */
export function ItemFieldset({ form, children }: { form: RecordForm<ItemValues>; children?: ReactNode }) {
  const { t } = useTranslation();
  return (
    <>
      <TextInput
        required
        data-autofocus
        label={t('common.field.name')}
        placeholder={t('coa.items.namePlaceholder')}
        {...form.field('name')}
      />
      <SimpleGrid cols={2} spacing="sm">
        <TextInput
          required
          label={t('common.field.unit')}
          placeholder={t('coa.items.unitPlaceholder')}
          {...form.field('unit')}
        />
        <NumberField
          decimals={3}
          label={t('coa.items.lowStockLabel')}
          description={t('common.option.optional')}
          inputWrapperOrder={['label', 'input', 'description', 'error']}
          placeholder={t('coa.items.lowStockPlaceholder')}
          {...form.field('low_stock_qty')}
        />
      </SimpleGrid>
      <Switch label={t('coa.items.isInventoriable')} {...form.field('is_inventoriable')} />
      {children}
    </>
  );
}
