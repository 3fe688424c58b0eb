import { Alert, Autocomplete, Button, Select } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { isPlainDecimal } from '../../../../common/office/values/amounts';
import { type StockLot, stockQueries, type Warehouse } from '../../../api/stock/inventory';
import { stockChanges } from '../../../api/stock/stockChanges';
import { ItemLine } from '../shared/ItemLine';
import { itemCode } from '../shared/itemCode';
import { LotExpiryInputs } from '../shared/LotExpiryInputs';
import { type RowFormProps, rowKey } from '../shared/rowDialog';
import { StockFailure } from '../shared/StockFailure';
import { StockForm } from '../shared/StockForm';
import { useFailureToast } from '../shared/useFailureToast';

const REASONS = ['count', 'damaged', 'lost', 'found'] as const;
const NEW_LOT = 'new';
const EMPTY_VALUES = { counted: '', reason: '', lot: null as string | null, lotNo: '', expiry: '' };

const lotLabel = ({ lot_no, expiry_date, on_hand }: StockLot) =>
  `${[lot_no, expiry_date].filter(Boolean).join(' · ')} (${Number(on_hand)})`;

/** Corrects the stock to the counted quantity: in the default warehouse, or where an existing lot is. */
export function AdjustForm(props: RowFormProps) {
  return (
    <Loaded query={useQuery(stockQueries.warehouses())}>
      {(all) => {
        const main = all.find(({ is_default }) => is_default);
        const isMainWarehouse = main?.id === props.row.warehouse_id;
        if (!isMainWarehouse && !props.row.lot_tracked) return <CountedElsewhere {...props} main={main} />;
        return <CountForm {...props} elsewhere={isMainWarehouse ? null : main} />;
      }}
    </Loaded>
  );
}

function CountedElsewhere({ row, main, onOther }: RowFormProps & { main: Warehouse | undefined }) {
  const { t } = useTranslation();
  return (
    <>
      <ItemLine item={row}>{t('inventory.adjust.current', { qty: row.on_hand })}</ItemLine>
      <Alert color="orange" my="sm">
        {t('inventory.adjust.elsewhere', { main: main?.code, here: row.warehouse_code })}
      </Alert>
      <Button data-autofocus variant="filled" onClick={() => onOther('transfer')}>
        {t('inventory.transfer.title')}
      </Button>
    </>
  );
}

interface CountFormProps extends RowFormProps {
  /** The default warehouse, where new lots are counted; null if the row belongs to it. */
  elsewhere: Warehouse | null | undefined;
}

function CountForm({ row, elsewhere, onClose }: CountFormProps) {
  const { t } = useTranslation();
  const lots = useQuery({ ...stockQueries.lotsOf(row), enabled: row.lot_tracked });
  const showLateFailure = useFailureToast();
  const form = useRecordForm({
    record: EMPTY_VALUES,
    name: rowKey(row),
    change: stockChanges.adjust,
    input: (_, { counted, reason, lot, lotNo, expiry }) => ({
      product_id: row.product_id,
      variant_id: row.variant_id ?? 0,
      counted_qty: counted.trim(),
      reason: reason.trim(),
      ...(row.lot_tracked && lot !== NEW_LOT && { lot_id: Number(lot) }),
      ...(row.lot_tracked &&
        lot === NEW_LOT && { lot_no: lotNo.trim(), ...(expiry && { expiry_date: expiry }) }),
    }),
    onSaved: onClose,
    onLateFailure: (error) => showLateFailure(error, itemCode(row)),
  });
  const { counted, reason, lot, lotNo, expiry } = form.values;
  const reasons = REASONS.map((one) => t(`inventory.adjust.reasons.${one}`));
  const isNewLot = row.lot_tracked && lot === NEW_LOT;
  const isListed = lots.data?.some(({ lot_id }) => String(lot_id) === lot);
  const hasLot = !row.lot_tracked || isListed || (isNewLot && !elsewhere && lotNo.trim() !== '');

  return (
    <StockForm
      form={form}
      saveText={t('inventory.adjust.save')}
      isIncomplete={!isPlainDecimal(counted) || !reason.trim() || !hasLot}
      onClose={onClose}
    >
      <ItemLine item={row}>{t('inventory.adjust.current', { qty: row.on_hand })}</ItemLine>
      {row.lot_tracked && (
        <Select
          data-autofocus
          label={t('inventory.lots.adjustLot')}
          allowDeselect={false}
          data={[
            ...(lots.data ?? []).map((one) => ({ value: String(one.lot_id), label: lotLabel(one) })),
            { value: NEW_LOT, label: t('inventory.lots.newLot') },
          ]}
          {...form.field('lot')}
        />
      )}
      {row.lot_tracked && !lots.data && <StockFailure error={lots.error} onRetry={lots.refetch} />}
      {isNewLot && elsewhere && (
        <Alert color="orange">
          {t('inventory.adjust.elsewhere', { main: elsewhere.code, here: row.warehouse_code })}
        </Alert>
      )}
      {isNewLot && !elsewhere && (
        <LotExpiryInputs
          lotNo={lotNo}
          expiry={expiry}
          onLotNo={(text) => form.set({ lotNo: text })}
          onExpiry={(date) => form.set({ expiry: date })}
        />
      )}
      <NumberField data-autofocus label={t('inventory.adjust.counted')} {...form.field('counted')} />
      <Autocomplete
        label={t('inventory.adjust.reason')}
        // Below the field, the list would cover the buttons.
        comboboxProps={{ position: 'top' }}
        // Shows all reasons until another one is typed.
        filter={({ options, search }) => (!search || reasons.includes(search) ? options : [])}
        data={reasons}
        {...form.field('reason')}
      />
    </StockForm>
  );
}
