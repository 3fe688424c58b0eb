import { Button, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { isPlainDecimal } from '../../../../common/office/values/amounts';
import { stockChanges } from '../../../api/stock/stockChanges';
import { ItemLine } from '../shared/ItemLine';
import { itemCode } from '../shared/itemCode';
import { type RowFormProps, rowKey } from '../shared/rowDialog';
import { StockForm } from '../shared/StockForm';
import { useFailureToast } from '../shared/useFailureToast';

/** Sets the stock level at which a warning is shown. */
export function ReorderForm({ row, onClose }: RowFormProps) {
  const { t } = useTranslation();
  const { product_id, variant_id = 0, reorder_point } = row;
  const showLateFailure = useFailureToast();
  const form = useRecordForm({
    record: { point: reorder_point == null ? '' : String(Number(reorder_point)) },
    name: rowKey(row),
    change: stockChanges.setReorderPoint,
    input: (_, { point }) => ({ product_id, variant_id, reorder_point: point.trim() }),
    onSaved: onClose,
    onLateFailure: (error) => showLateFailure(error, itemCode(row)),
  });
  const removal = useChange(stockChanges.setReorderPoint, { onDone: onClose });
  return (
    <StockForm
      form={{ ...form, error: form.error ?? removal.error }}
      saveText={t('inventory.reorder.save')}
      isIncomplete={!isPlainDecimal(form.values.point, 3)}
      onClose={onClose}
      other={
        <Button
          variant="subtle"
          color="red"
          disabled={reorder_point == null || form.isPending}
          loading={removal.isPending}
          onClick={() => removal.press({ product_id, variant_id, reorder_point: null })}
        >
          {t('inventory.reorder.clear')}
        </Button>
      }
    >
      <ItemLine item={row} />
      <Text size="sm" c="dimmed">
        {t('inventory.reorder.hint')}
      </Text>
      <NumberField
        data-autofocus
        decimals={3}
        label={t('inventory.reorder.point')}
        {...form.field('point')}
      />
    </StockForm>
  );
}
