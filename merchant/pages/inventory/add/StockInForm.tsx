import { Button, Group, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { isValidAmount } from '../../../../common/office/values/amounts';
import { stockChanges, stockQueries } from '../../../api/stock/inventory';
import { InventoryProductPicker, type PickedItem } from '../../../shared/stock/InventoryProductPicker';
import { LotExpiryInputs } from '../../../shared/stock/LotExpiryInputs';
import { StockFailure } from '../../../shared/stock/StockFailure';

export const NO_GOODS = { qty: '1.0000', unit_cost: '0.0000', note: '', lot_no: '', expiry_date: '' };
export type TypedGoods = typeof NO_GOODS;

interface StockInFormProps {
  /** What was typed stays while other tabs are open. */
  typed: TypedGoods;
  onTyped: (typed: TypedGoods) => void;
}

/** Goods that come into the house, and what they cost. */
export function StockInForm({ typed, onTyped }: StockInFormProps) {
  const { t } = useTranslation();
  const [item, setItem] = useState<PickedItem | null>(null);
  const [round, setRound] = useState(0);
  const levels = useQuery(stockQueries.levels());
  const save = useChange(stockChanges.stockIn, {
    isForm: 'staysOpen',
    onDone() {
      onTyped(NO_GOODS);
      setItem(null);
      setRound((count) => count + 1);
    },
  });

  const isTracked = levels.data?.some(
    (row) =>
      row.lot_tracked && row.product_id === item?.productId && (row.variant_id || 0) === item.variantId,
  );
  const { qty, unit_cost, note, lot_no, expiry_date } = typed;
  const isReady =
    item !== null && isValidAmount(qty) && isValidAmount(unit_cost) && (!isTracked || lot_no.trim() !== '');

  function submit(event: FormEvent) {
    event.preventDefault();
    if (!isReady) return;
    save.press({
      product_id: item.productId,
      variant_id: item.variantId,
      qty: qty.trim(),
      unit_cost: unit_cost.trim(),
      ...(note.trim() && { note: note.trim() }),
      ...(isTracked && { lot_no: lot_no.trim(), ...(expiry_date && { expiry_date }) }),
    });
  }

  const field = (name: keyof TypedGoods) => ({
    value: typed[name],
    onChange: (event: { currentTarget: { value: string } }) =>
      onTyped({ ...typed, [name]: event.currentTarget.value }),
  });

  return (
    <PageCard title={t('inventory.stockIn')}>
      <form onSubmit={submit}>
        <Stack gap="sm">
          <Text size="sm" c="dimmed">
            {t('inventory.stockInHint')}
          </Text>
          <InventoryProductPicker key={round} onPick={setItem} />
          <SimpleGrid cols={2} spacing="sm">
            <TextInput dir="ltr" inputMode="decimal" label={t('inventory.qty')} {...field('qty')} />
            <TextInput
              dir="ltr"
              inputMode="decimal"
              label={t('inventory.unitCost')}
              {...field('unit_cost')}
            />
          </SimpleGrid>
          {isTracked && (
            <LotExpiryInputs
              lotNo={lot_no}
              expiry={expiry_date}
              onLotNo={(text) => onTyped({ ...typed, lot_no: text })}
              onExpiry={(date) => onTyped({ ...typed, expiry_date: date })}
            />
          )}
          <TextInput label={t('inventory.note')} {...field('note')} />
          <StockFailure error={save.error} />
          <Group justify="flex-end">
            <Button type="submit" variant="filled" disabled={!isReady} loading={save.isPending}>
              {t('inventory.submitStockIn')}
            </Button>
          </Group>
        </Stack>
      </form>
    </PageCard>
  );
}
