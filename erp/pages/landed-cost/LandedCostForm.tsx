import { Select, SimpleGrid, Textarea } from '@mantine/core';
import { useMemo } from 'react';
import { SearchMultiSelect } from '../../../common/office/choices/SearchMultiSelect';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { PageCard } from '../../../common/office/PageCard';
import { showSuccessToast } from '../../../common/office/toasts';
import { useToday } from '../../../common/values/useToday';
import { itemChanges, type LandedCost } from '../../api/books/items';
import type { InventoryRecon } from '../../api/books/reports';
import { useTranslation } from '../../frame/useTranslation';
import { fromScaledUnits, toScaledUnits } from '../../shared/amounts';
import { DateField } from '../../shared/DateField';
import mainActions from '../../shared/MainActions.module.css';
import { AccountSelect } from '../../shared/pickers/AccountSelect';
import { landedShares } from './landedShares';
import { SharesPreview } from './SharesPreview';

const NEW = {
  cost_amount: '',
  cost_source_account_id: null as number | null,
  method: 'by_value' as LandedCost['method'],
  /** In the order of selection. */
  landed_item_ids: [] as string[],
  memo: '',
};

export function LandedCostForm({ items }: { items: InventoryRecon['items'] }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { ...NEW, entry_date: useToday() },
    name: 'landed cost',
    change: itemChanges.createLandedCost,
    // The next cost usually has the same date.
    keepForNext: ['entry_date'],
    check: ({ cost_amount, cost_source_account_id, landed_item_ids }) => ({
      cost_amount: Number(cost_amount) > 0 ? null : t('iva.landedCost.costAmountRequired'),
      cost_source_account_id:
        cost_source_account_id === null ? t('iva.landedCost.costSourceAccountRequired') : null,
      landed_item_ids: landed_item_ids.length === 0 ? t('iva.landedCost.selectItemsRequired') : null,
    }),
    input: (_, { cost_amount, cost_source_account_id, landed_item_ids, ...cost }) => ({
      ...cost,
      cost_amount: fromScaledUnits(toScaledUnits(cost_amount)),
      cost_source_account_id: Number(cost_source_account_id),
      landed_item_ids: landed_item_ids.map(Number),
    }),
    textOf({ cost_amount, landed_item_ids, memo }) {
      const names = landed_item_ids.map((id) => items.find(({ item_id }) => item_id === Number(id))?.name);
      return [cost_amount, names.join(', '), memo].filter(Boolean).join(' · ');
    },
    onSaved: ({ doc_no }) => showSuccessToast(t('iva.landedCost.success', { docNo: doc_no })),
  });

  const { cost_amount, landed_item_ids, method } = form.values;
  const cost = Number(cost_amount);
  const shares = useMemo(
    () => landedShares(items, { cost, method, chosen: new Set(landed_item_ids.map(Number)) }),
    [items, cost, method, landed_item_ids],
  );

  return (
    <PageCard>
      <FormFrame form={form} saveText={t('iva.landedCost.allocate')} footClassName={mainActions.actions}>
        <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="md">
          <NumberField required label={t('iva.landedCost.costAmount')} {...form.field('cost_amount')} />
          <AccountSelect
            required
            isEnglish
            label={t('iva.landedCost.costSourceAccount')}
            placeholder={t('iva.landedCost.costSourceAccount')}
            {...form.field('cost_source_account_id')}
          />
          <Select
            allowDeselect={false}
            label={t('iva.landedCost.allocationMethod')}
            data={[
              { value: 'by_value', label: t('iva.landedCost.byValue') },
              { value: 'by_quantity', label: t('iva.landedCost.byQuantity') },
            ]}
            {...form.field('method')}
          />
          <DateField label={t('iva.landedCost.entryDate')} {...form.field('entry_date')} />
        </SimpleGrid>
        <SearchMultiSelect
          required
          label={t('iva.landedCost.selectItems')}
          placeholder={landed_item_ids.length === 0 ? t('iva.landedCost.selectItems') : ''}
          data={items.map(({ item_id, name, qty_on_hand, value_on_hand }) => ({
            value: String(item_id),
            label: `${name} (QOH ${qty_on_hand}, Value ${value_on_hand})`,
            disabled: method === 'by_quantity' && Number(qty_on_hand) <= 0,
          }))}
          {...form.field('landed_item_ids')}
        />
        <Textarea
          autosize
          minRows={2}
          label={t('iva.landedCost.memo')}
          placeholder={t('iva.landedCost.memo')}
          {...form.field('memo')}
        />
        {shares.length > 0 && <SharesPreview cost={cost} rows={shares} />}
      </FormFrame>
    </PageCard>
  );
}
