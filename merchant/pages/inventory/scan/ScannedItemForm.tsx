import { Button, SegmentedControl, Stack } from '@mantine/core';
import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { PressOptions } from '../../../../common/calls/sendOnce';
import type { Change } from '../../../../common/office/calls/defineChange';
import { useChange } from '../../../../common/office/calls/useChange';
import { isPlainDecimal } from '../../../../common/office/values/amounts';
import { type StockLookupResult, stockQueryKeys } from '../../../api/stock/inventory';
import { stockChanges } from '../../../api/stock/stockChanges';
import { StockFailure } from '../shared/StockFailure';
import { useFailureToast } from '../shared/useFailureToast';
import { CountInput } from './CountInput';
import classes from './scan.module.css';

export type ScanMode = 'count' | 'receive';

/** Refetches the page behind the dialog in the background, so that the next item can be scanned at once. */
const withBackgroundRefetch = <Input, Answer>(change: Change<Input, Answer>, queryClient: QueryClient) => ({
  invalidates: () => [],
  async run(input: Input, options?: PressOptions) {
    try {
      return await change.run(input, options);
    } finally {
      for (const queryKey of stockQueryKeys()) void queryClient.invalidateQueries({ queryKey });
    }
  },
});

interface ScannedItemFormProps {
  item: StockLookupResult;
  /** The quantity's first digits, if they were typed before the item was shown. Null leaves the focus where it is. */
  typedQuantity: string | null;
  mode: ScanMode;
  onMode: (mode: ScanMode) => void;
  /** Called with a code that was scanned into a field of this form. */
  onCode: (code: string) => void;
  /** Called with a success message, and the first characters of the next code if it is being scanned already. */
  onDone: (text: string, nextCode: string) => void;
  /** Called with a message about an unsaved quantity when another item replaces this one. */
  onUnsaved: (text: string) => void;
}

/** Form to count or receive the scanned item. */
export function ScannedItemForm(props: ScannedItemFormProps) {
  const { item, typedQuantity, mode, onMode, onCode, onDone, onUnsaved } = props;
  const { t } = useTranslation();
  const showLateFailure = useFailureToast();
  const queryClient = useQueryClient();
  const [qty, setQty] = useState(typedQuantity ?? '');
  const [cost, setCost] = useState('');
  const qtyField = useRef<HTMLInputElement>(null);
  const costField = useRef<HTMLInputElement>(null);
  const sku = item.variant_sku || item.product_sku || '';
  const isCount = mode === 'count';

  useEffect(() => {
    if (typedQuantity === null) return;
    qtyField.current?.focus();
    // Typing goes on behind them.
    if (typedQuantity) qtyField.current?.setSelectionRange(typedQuantity.length, typedQuantity.length);
  }, [typedQuantity]);

  const isSaved = useRef(false);
  const finish = (text: string, nextCode: string) => {
    isSaved.current = true;
    onDone(text, nextCode);
  };
  const counted = useChange(withBackgroundRefetch(stockChanges.adjust, queryClient), {
    onDone: (_, sent) => finish(t('inventory.scan.counted', { sku }), qty.slice(sent.counted_qty.length)),
    onLateFailure: (error, { counted_qty }) => showLateFailure(error, `${sku} · ${counted_qty}`),
  });
  const received = useChange(withBackgroundRefetch(stockChanges.stockIn, queryClient), {
    isForm: true,
    onDone: (_, sent) => finish(t('inventory.scan.received', { sku }), cost.slice(sent.unit_cost.length)),
    onLateFailure: (error, goods) => showLateFailure(error, `${sku} · ${goods.qty}`),
  });
  const change = isCount ? counted : received;
  const isReady = isPlainDecimal(qty) && (isCount || isPlainDecimal(cost));

  const leave = useRef(() => {});
  useEffect(() => {
    leave.current = () => {
      if (qty.trim() && !change.isPending && !isSaved.current)
        onUnsaved(t('inventory.scan.notSaved', { sku, qty: qty.trim() }));
    };
  });
  useEffect(() => () => leave.current(), []);

  function save() {
    const { product_id, variant_id = 0 } = item;
    if (isCount) {
      const reason = t('inventory.adjust.reasons.count');
      counted.press({ product_id, variant_id, counted_qty: qty.trim(), reason });
    } else {
      received.press({ product_id, variant_id, qty: qty.trim(), unit_cost: cost.trim() });
    }
  }

  const saveOrAskCost = () => (isReady ? save() : costField.current?.focus());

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
      <CountInput
        ref={qtyField}
        classNames={{ input: classes.quantity }}
        label={t(isCount ? 'inventory.adjust.counted' : 'inventory.qty')}
        value={qty}
        onText={setQty}
        onCode={onCode}
        onEnter={saveOrAskCost}
      />
      {!isCount && (
        <CountInput
          ref={costField}
          label={t('inventory.unitCost')}
          value={cost}
          onText={setCost}
          onCode={onCode}
          onEnter={saveOrAskCost}
        />
      )}
      <Button variant="filled" size="lg" disabled={!isReady} loading={change.isPending} onClick={save}>
        {t('inventory.scan.save')}
      </Button>
      <StockFailure error={change.error} />
    </Stack>
  );
}
