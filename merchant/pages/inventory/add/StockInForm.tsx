import { SimpleGrid, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { answerOf } from '../../../../common/office/calls/answerOf';
import { NumberField } from '../../../../common/office/NumberField';
import { PageCard } from '../../../../common/office/PageCard';
import { isPlainDecimal } from '../../../../common/office/values/amounts';
import { stockQueries } from '../../../api/stock/inventory';
import { InventoryProductPicker, type PickedItem } from '../shared/InventoryProductPicker';
import { LotExpiryInputs } from '../shared/LotExpiryInputs';
import { StockFailure } from '../shared/StockFailure';
import { StockForm } from '../shared/StockForm';
import type { useStockIn } from './useStockIn';

/** Goods that come into the house, and what they cost. */
export function StockInForm({ form }: { form: ReturnType<typeof useStockIn> }) {
  const { t } = useTranslation();
  const levels = useQuery(stockQueries.levels());
  const { item, qty, unit_cost, lot_no, expiry_date } = form.values;
  const inLots = answerOf(levels, (rows) =>
    rows.some(
      (row) =>
        row.lot_tracked && row.product_id === item?.productId && (row.variant_id || 0) === item.variantId,
    ),
  );
  const hasLot = inLots === 'no' || (inLots === 'yes' && lot_no.trim() !== '');

  /** A lot belongs to its item. */
  const pick = (picked: PickedItem | null) => form.set({ item: picked, lot_no: '', expiry_date: '' });

  return (
    <PageCard title={t('inventory.stockIn')}>
      <StockForm
        // Passed on without `leave`: a press without an answer stays this form's own while somebody looks into another
        // tab.
        form={{ ...form, enter: undefined, leave: undefined }}
        saveText={t('inventory.submitStockIn')}
        isIncomplete={!item || !isPlainDecimal(qty) || !isPlainDecimal(unit_cost) || !hasLot}
      >
        <Text size="sm" c="dimmed">
          {t('inventory.stockInHint')}
        </Text>
        <InventoryProductPicker picked={item} onPick={pick} />
        {/* Without it nobody knows whether the goods need a lot. */}
        <StockFailure error={levels.error} onRetry={levels.refetch} />
        <SimpleGrid cols={2} spacing="sm">
          <NumberField label={t('inventory.qty')} {...form.field('qty')} />
          <NumberField label={t('inventory.unitCost')} {...form.field('unit_cost')} />
        </SimpleGrid>
        {inLots === 'yes' && (
          <LotExpiryInputs
            lotNo={lot_no}
            expiry={expiry_date}
            onLotNo={(text) => form.set({ lot_no: text })}
            onExpiry={(date) => form.set({ expiry_date: date })}
          />
        )}
        <TextInput label={t('inventory.note')} {...form.field('note')} />
      </StockForm>
    </PageCard>
  );
}
