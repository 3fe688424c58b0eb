import { SegmentedControl, SimpleGrid, Stack, Text } from '@mantine/core';
import { NumberField } from '../../../../common/office/NumberField';
import { useTranslation } from '../../../frame/useTranslation';
import { ItemSelect } from './ItemSelect';
import type { EntryFormState } from './useEntryForm';

/** Items that an expense adds to the stock or takes from it. */
export function ItemFields({ form }: { form: EntryFormState }) {
  const { t } = useTranslation();
  const { values, set, errorOf } = form;
  return (
    <>
      <ItemSelect
        label={t('entries.create.itemInventory')}
        placeholder={t('entries.create.itemSearch')}
        nothingFoundMessage={t('entries.create.nothingFoundItems')}
        categoryId={values.category_id ?? undefined}
        data-field="item_id"
        value={values.item_id}
        onChange={(item_id) => set({ item_id })}
        {...(errorOf('item_id') && { error: errorOf('item_id') })}
      />
      {values.item_id !== null && (
        <Stack gap="sm">
          <SegmentedControl
            fullWidth
            aria-label={t('common.field.direction')}
            data={[
              { value: 'in', label: t('entries.create.stockIn') },
              { value: 'out', label: t('entries.create.stockOut') },
            ]}
            value={values.stock_direction}
            onChange={(direction) => set({ stock_direction: direction as 'in' | 'out' })}
          />
          <SimpleGrid cols={2} spacing="sm">
            <NumberField
              required
              decimals={3}
              label={t('common.field.quantity')}
              placeholder={t('entries.create.qtyPlaceholder')}
              value={values.qty}
              onChange={(qty) => set({ qty })}
              error={errorOf('qty')}
            />
            <NumberField
              required={values.stock_direction === 'in'}
              label={t('common.field.unitPrice')}
              placeholder={t('entries.create.unitPricePlaceholder')}
              value={values.unit_price}
              onChange={(unit_price) => set({ unit_price })}
              error={errorOf('unit_price')}
            />
          </SimpleGrid>
          <Text size="xs" c="dimmed">
            {t('entries.create.qtyPriceHint')}
          </Text>
          {form.item?.is_inventoriable && (
            <Text size="sm">
              {t(
                values.stock_direction === 'in'
                  ? 'entries.create.boughtToStock'
                  : 'entries.create.usedAtCost',
              )}
            </Text>
          )}
        </Stack>
      )}
    </>
  );
}
