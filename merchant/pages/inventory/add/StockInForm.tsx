import { SimpleGrid, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { NumberField } from '../../../../common/office/NumberField';
import { PageCard } from '../../../../common/office/PageCard';
import { isPlainDecimal } from '../../../../common/office/values/amounts';
import { stockQueries } from '../../../api/stock/inventory';
import { hasRequiredVariant, type PickedItem, toPickedItem, useCodeMatches } from '../shared/codeMatches';
import { InventoryProductPicker } from '../shared/InventoryProductPicker';
import { LotExpiryInputs } from '../shared/LotExpiryInputs';
import { StockFailure } from '../shared/StockFailure';
import { StockForm } from '../shared/StockForm';
import type { useStockIn } from './useStockIn';

/** Form to book received goods with their cost. */
export function StockInForm({ form }: { form: ReturnType<typeof useStockIn> }) {
  const { t } = useTranslation();
  const levels = useQuery(stockQueries.levels());
  const { item, qty, unit_cost, lot_no, expiry_date } = form.values;
  const [match, ...others] = useCodeMatches(item) ?? [];
  const resolvedItem = match && others.length === 0 && hasRequiredVariant(match) ? toPickedItem(match) : item;
  // Only a hint from cached data: the service rejects goods without a lot if they need one.
  const inLots = levels.data?.some(
    (row) =>
      row.lot_tracked &&
      row.product_id === resolvedItem?.productId &&
      (row.variant_id || 0) === resolvedItem.variantId,
  );
  const lacksLot = inLots === true && lot_no.trim() === '';

  /** Another item also clears the lot, which belongs to the old one. */
  const pick = (picked: PickedItem | null) => form.set({ item: picked, lot_no: '', expiry_date: '' });

  return (
    <PageCard title={t('inventory.stockIn')}>
      <StockForm
        // Without `leave`: after a lost response and a switch of tabs, the next attempt still counts as a retry.
        form={{ ...form, enter: undefined, leave: undefined }}
        saveText={t('inventory.submitStockIn')}
        isIncomplete={!item || !isPlainDecimal(qty) || !isPlainDecimal(unit_cost) || lacksLot}
      >
        <Text size="sm" c="dimmed">
          {t('inventory.stockInHint')}
        </Text>
        <InventoryProductPicker takesTyped picked={item} onPick={pick} />
        <SimpleGrid cols={2} spacing="sm">
          <NumberField label={t('inventory.qty')} {...form.field('qty')} />
          <NumberField label={t('inventory.unitCost')} {...form.field('unit_cost')} />
        </SimpleGrid>
        {/* What appears after a response comes below this field, out of the way of Tab. */}
        <TextInput dir="auto" label={t('inventory.note')} {...form.field('note')} />
        {inLots && (
          <LotExpiryInputs
            isMissed={lacksLot}
            lotNo={lot_no}
            expiry={expiry_date}
            onLotNo={(text) => form.set({ lot_no: text })}
            onExpiry={(date) => form.set({ expiry_date: date })}
          />
        )}
        {/* Without the stock levels, the field for the lot is missing. */}
        {!levels.data && <StockFailure error={levels.error} onRetry={levels.refetch} />}
      </StockForm>
    </PageCard>
  );
}
