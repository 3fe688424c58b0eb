import { Alert, Autocomplete, Select, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { isValidAmount } from '../../../../common/office/values/amounts';
import { type StockLot, type StockRow, stockChanges, stockQueries } from '../../../api/stock/inventory';
import { DialogForm } from '../../../shared/stock/DialogForm';
import { ItemLine } from '../../../shared/stock/ItemLine';
import { LotExpiryInputs } from '../../../shared/stock/LotExpiryInputs';
import { StockFailure } from '../../../shared/stock/StockFailure';

const REASONS = ['count', 'damaged', 'lost', 'found'] as const;
const NEW_LOT = 'new';

const lotLabel = ({ lot_no, expiry_date, on_hand }: StockLot) =>
  `${[lot_no, expiry_date].filter(Boolean).join(' · ')} (${Number(on_hand)})`;

/** Sets what is there to what was counted. */
export function AdjustForm({ row, onClose }: { row: StockRow; onClose: () => void }) {
  const { t } = useTranslation();
  const [counted, setCounted] = useState('');
  const [reason, setReason] = useState('');
  const [lot, setLot] = useState<string | null>(null);
  const [lotNo, setLotNo] = useState('');
  const [expiry, setExpiry] = useState('');
  const lots = useQuery({ ...stockQueries.lotsOf(row), enabled: row.lot_tracked });
  const save = useChange(stockChanges.adjust, { onDone: onClose });

  const listed = lots.data?.some(({ lot_id }) => String(lot_id) === lot);
  const hasLot = !row.lot_tracked || listed || (lot === NEW_LOT && lotNo.trim() !== '');

  function press() {
    save.press({
      product_id: row.product_id,
      variant_id: row.variant_id ?? 0,
      counted_qty: counted.trim(),
      reason: reason.trim(),
      ...(row.lot_tracked && lot !== NEW_LOT && { lot_id: Number(lot) }),
      ...(row.lot_tracked &&
        lot === NEW_LOT && { lot_no: lotNo.trim(), ...(expiry && { expiry_date: expiry }) }),
    });
  }

  return (
    <DialogForm
      change={save}
      saveText={t('inventory.adjust.save')}
      isReady={isValidAmount(counted) && reason.trim() !== '' && Boolean(hasLot)}
      onSave={press}
      onCancel={onClose}
    >
      <ItemLine item={row}>{t('inventory.adjust.current', { qty: row.on_hand })}</ItemLine>
      <CountedElsewhere row={row} />
      {row.lot_tracked && (
        <Select
          label={t('inventory.lots.adjustLot')}
          allowDeselect={false}
          data={[
            ...(lots.data ?? []).map((one) => ({ value: String(one.lot_id), label: lotLabel(one) })),
            { value: NEW_LOT, label: t('inventory.lots.newLot') },
          ]}
          value={lot}
          onChange={setLot}
        />
      )}
      {row.lot_tracked && !lots.data && <StockFailure error={lots.error} onRetry={lots.refetch} />}
      {row.lot_tracked && lot === NEW_LOT && (
        <LotExpiryInputs lotNo={lotNo} expiry={expiry} onLotNo={setLotNo} onExpiry={setExpiry} />
      )}
      <TextInput
        data-autofocus
        inputMode="decimal"
        label={t('inventory.adjust.counted')}
        value={counted}
        onChange={(event) => setCounted(event.currentTarget.value)}
      />
      <Autocomplete
        label={t('inventory.adjust.reason')}
        // All four stay on offer, whatever is in the field.
        filter={({ options }) => options}
        data={REASONS.map((one) => t(`inventory.adjust.reasons.${one}`))}
        value={reason}
        onChange={setReason}
      />
    </DialogForm>
  );
}

/** A count names no warehouse: without a lot that lies somewhere, it is saved for the default one. */
function CountedElsewhere({ row }: { row: StockRow }) {
  const { t } = useTranslation();
  const { data } = useQuery(stockQueries.warehouses());
  const main = data?.find(({ is_default }) => is_default);
  if (row.lot_tracked || !main || main.id === row.warehouse_id) return null;
  return (
    <Alert color="orange">
      {t('inventory.adjust.elsewhere', { main: main.code, here: row.warehouse_code })}
    </Alert>
  );
}
