import { TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { isPlainDecimal } from '../../../../common/office/values/amounts';
import { stockChanges } from '../../../api/stock/stockChanges';
import { ItemLine } from '../shared/ItemLine';
import { itemCode } from '../shared/itemCode';
import { type RowFormProps, rowKey } from '../shared/rowDialog';
import { StockForm } from '../shared/StockForm';
import { useFailureToast } from '../shared/useFailureToast';
import { WarehouseSelect } from '../shared/WarehouseSelect';

const EMPTY_VALUES = { to: null as number | null, qty: '', note: '' };

/** Transfers stock to another warehouse. */
export function TransferForm({ row, onClose }: RowFormProps) {
  const { t } = useTranslation();
  const showLateFailure = useFailureToast();
  const form = useRecordForm({
    record: EMPTY_VALUES,
    name: rowKey(row),
    change: stockChanges.transfer,
    input: (_, { to, qty, note }) => ({
      product_id: row.product_id,
      variant_id: row.variant_id ?? 0,
      from_warehouse_id: row.warehouse_id,
      to_warehouse_id: Number(to),
      qty: qty.trim(),
      ...(note.trim() && { note: note.trim() }),
    }),
    onSaved: onClose,
    onLateFailure: (error) => showLateFailure(error, itemCode(row)),
  });
  const { to, qty } = form.values;
  const available = Number((Number(row.on_hand) - Number(row.reserved)).toFixed(4));

  return (
    <StockForm
      form={form}
      saveText={t('inventory.transfer.save')}
      isIncomplete={to === null || !isPlainDecimal(qty) || Number(qty) <= 0}
      onClose={onClose}
    >
      <ItemLine item={row}>
        {t('inventory.transfer.from')}: <bdi>{row.warehouse_code}</bdi> ·{' '}
        {t('inventory.transfer.available', { qty: available })}
      </ItemLine>
      <WarehouseSelect
        data-autofocus
        autoFocus
        label={t('inventory.transfer.to')}
        offers={({ id, active }) => active && id !== row.warehouse_id}
        value={to}
        onChange={(chosen) => form.set({ to: chosen })}
      />
      <NumberField min={0.0001} label={t('inventory.transfer.qty')} {...form.field('qty')} />
      <TextInput dir="auto" label={t('inventory.transfer.note')} {...form.field('note')} />
    </StockForm>
  );
}
