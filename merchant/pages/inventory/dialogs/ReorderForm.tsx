import { Button, Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { isValidAmount } from '../../../../common/office/values/amounts';
import { type StockRow, stockChanges } from '../../../api/stock/inventory';
import { DialogForm } from '../../../shared/stock/DialogForm';
import { ItemLine } from '../../../shared/stock/ItemLine';

/** From which stock on the company is warned. */
export function ReorderForm({ row, onClose }: { row: StockRow; onClose: () => void }) {
  const { t } = useTranslation();
  const { product_id, variant_id = 0, reorder_point } = row;
  const [point, setPoint] = useState(reorder_point == null ? '' : String(Number(reorder_point)));
  const save = useChange(stockChanges.setReorderPoint, { onDone: onClose });
  return (
    <DialogForm
      change={save}
      saveText={t('inventory.reorder.save')}
      isReady={isValidAmount(point, 3)}
      onSave={() => save.press({ product_id, variant_id, reorder_point: point.trim() })}
      onCancel={onClose}
      other={
        <Button
          variant="subtle"
          color="red"
          disabled={reorder_point == null || save.isPending}
          onClick={() => save.press({ product_id, variant_id, reorder_point: null })}
        >
          {t('inventory.reorder.clear')}
        </Button>
      }
    >
      <ItemLine item={row} />
      <Text size="sm" c="dimmed">
        {t('inventory.reorder.hint')}
      </Text>
      <TextInput
        data-autofocus
        inputMode="decimal"
        label={t('inventory.reorder.point')}
        value={point}
        onChange={(event) => setPoint(event.currentTarget.value)}
      />
    </DialogForm>
  );
}
