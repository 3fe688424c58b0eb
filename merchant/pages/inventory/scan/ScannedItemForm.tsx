import { Button, SegmentedControl, Stack, TextInput } from '@mantine/core';
import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { Change } from '../../../../common/office/calls/defineChange';
import { useChange } from '../../../../common/office/calls/useChange';
import { isValidAmount } from '../../../../common/office/values/amounts';
import type { Wish } from '../../../../common/sendOnce';
import { type StockLookupResult, stockChanges, touchesStock } from '../../../api/stock/inventory';
import { StockFailure } from '../../../shared/stock/StockFailure';
import classes from './scan.module.css';

export type ScanMode = 'count' | 'receive';

/** The next item waits: the page behind the dialog is read again without holding anybody up. */
const inPassing = <Input, Answer>(change: Change<Input, Answer>, queryClient: QueryClient) => ({
  touches: () => [],
  async run(input: Input, wish?: Wish<Input>) {
    try {
      return await change.run(input, wish);
    } finally {
      for (const queryKey of touchesStock()) void queryClient.invalidateQueries({ queryKey });
    }
  },
});

interface ScannedItemFormProps {
  item: StockLookupResult;
  mode: ScanMode;
  onMode: (mode: ScanMode) => void;
  /** Says what was done. */
  onDone: (text: string) => void;
}

/** What becomes of the item that was found. */
export function ScannedItemForm({ item, mode, onMode, onDone }: ScannedItemFormProps) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const [qty, setQty] = useState('');
  const [cost, setCost] = useState('');
  const qtyField = useRef<HTMLInputElement>(null);
  const sku = item.variant_sku || item.product_sku || '';
  const isCount = mode === 'count';

  useEffect(() => qtyField.current?.focus(), []);

  const counted = useChange(inPassing(stockChanges.adjust, queryClient), {
    onDone: () => onDone(t('inventory.scan.counted', { sku })),
  });
  const received = useChange(inPassing(stockChanges.stockIn, queryClient), {
    isForm: true,
    onDone: () => onDone(t('inventory.scan.received', { sku })),
  });
  const change = isCount ? counted : received;
  const isReady = isValidAmount(qty) && (isCount || isValidAmount(cost));

  function save() {
    const { product_id, variant_id = 0 } = item;
    if (isCount) {
      const reason = t('inventory.adjust.reasons.count');
      counted.press({ product_id, variant_id, counted_qty: qty.trim(), reason });
    } else {
      received.press({ product_id, variant_id, qty: qty.trim(), unit_cost: cost.trim() });
    }
  }

  /** A hand scanner types a code and Enter: that must not count 8941100290224 jars. */
  const ignoreEnter = (event: KeyboardEvent) => {
    if (event.key === 'Enter') event.preventDefault();
  };

  return (
    <Stack gap="sm">
      <SegmentedControl
        fullWidth
        data={[
          { value: 'count', label: t('inventory.scan.modeCount') },
          { value: 'receive', label: t('inventory.scan.modeReceive') },
        ]}
        value={mode}
        disabled={change.isPending}
        onChange={(value) => onMode(value as ScanMode)}
      />
      <TextInput
        ref={qtyField}
        classNames={{ input: classes.quantity }}
        inputMode="decimal"
        autoComplete="off"
        label={t(isCount ? 'inventory.adjust.counted' : 'inventory.qty')}
        value={qty}
        onChange={(event) => setQty(event.currentTarget.value)}
        onKeyDown={ignoreEnter}
      />
      {!isCount && (
        <TextInput
          inputMode="decimal"
          autoComplete="off"
          label={t('inventory.unitCost')}
          value={cost}
          onChange={(event) => setCost(event.currentTarget.value)}
          onKeyDown={ignoreEnter}
        />
      )}
      <Button variant="filled" size="lg" disabled={!isReady} loading={change.isPending} onClick={save}>
        {t('inventory.scan.save')}
      </Button>
      <StockFailure error={change.error} />
    </Stack>
  );
}
