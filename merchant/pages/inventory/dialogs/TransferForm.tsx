import { TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { isValidAmount } from '../../../../common/office/values/amounts';
import { type StockRow, stockChanges } from '../../../api/stock/inventory';
import { DialogForm } from '../../../shared/stock/DialogForm';
import { ItemLine } from '../../../shared/stock/ItemLine';
import { WarehouseSelect } from '../../../shared/stock/WarehouseSelect';

/** Takes goods of one row to another warehouse. */
export function TransferForm({ row, onClose }: { row: StockRow; onClose: () => void }) {
  const { t } = useTranslation();
  const [to, setTo] = useState<number | null>(null);
  const [qty, setQty] = useState('');
  const [note, setNote] = useState('');
  const save = useChange(stockChanges.transfer, { isForm: true, onDone: onClose });
  const available = Number((Number(row.on_hand) - Number(row.reserved)).toFixed(4));

  function press() {
    if (to === null) return;
    save.press({
      product_id: row.product_id,
      variant_id: row.variant_id ?? 0,
      from_warehouse_id: row.warehouse_id,
      to_warehouse_id: to,
      qty: qty.trim(),
      ...(note.trim() && { note: note.trim() }),
    });
  }

  return (
    <DialogForm
      change={save}
      saveText={t('inventory.transfer.save')}
      isReady={to !== null && isValidAmount(qty) && Number(qty) > 0}
      onSave={press}
      onCancel={onClose}
    >
      <ItemLine item={row}>
        {t('inventory.transfer.from')}: <bdi>{row.warehouse_code}</bdi> ·{' '}
        {t('inventory.transfer.available', { qty: available })}
      </ItemLine>
      <WarehouseSelect
        data-autofocus
        label={t('inventory.transfer.to')}
        offers={({ id, active }) => active && id !== row.warehouse_id}
        value={to}
        onChange={setTo}
      />
      <TextInput
        inputMode="decimal"
        label={t('inventory.transfer.qty')}
        value={qty}
        onChange={(event) => setQty(event.currentTarget.value)}
      />
      <TextInput
        label={t('inventory.transfer.note')}
        value={note}
        onChange={(event) => setNote(event.currentTarget.value)}
      />
    </DialogForm>
  );
}
