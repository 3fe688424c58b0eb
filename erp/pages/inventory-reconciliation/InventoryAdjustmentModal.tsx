import { Select, SimpleGrid, Text, Textarea } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { checkQuery } from '../../../common/office/calls/checkQuery';
import { Loaded } from '../../../common/office/calls/Loaded';
import { FactLine } from '../../../common/office/FactLine';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { showSuccessToast } from '../../../common/office/toasts';
import { today } from '../../../common/values/days';
import { type InventoryAdjustment, itemChanges } from '../../api/books/items';
import { type InventoryRecon, reportQueries } from '../../api/books/reports';
import { useTranslation } from '../../frame/useTranslation';
import { DateField } from '../../shared/DateField';
import { FormDialog } from '../../shared/FormDialog';
import { MoneyText } from '../../shared/MoneyText';
import { AccountSelect } from '../../shared/pickers/AccountSelect';
import type { StockRow } from './StockTable';
import { COUNTED, varianceOf } from './variance';

interface InventoryAdjustmentModalProps {
  item: StockRow;
  /** The quantity typed in the item's row; empty if it wasn't counted yet. */
  counted: string;
  /** The date of the stock on the page, which is the default date of the count. */
  asOf: string;
  opened: boolean;
  onClose(): void;
  /** Called after the count was saved. */
  onCounted(): void;
}

/** Adjusts the books to the counted quantity, or changes only the value of the stock. */
export function InventoryAdjustmentModal(props: InventoryAdjustmentModalProps) {
  const { item, counted, asOf, opened, onClose, onCounted } = props;
  const { t } = useTranslation();
  const form = useRecordForm({
    record: {
      adjustment_type: 'quantity' as InventoryAdjustment['adjustment_type'],
      physical_qty: counted || String(Number(item.qty_on_hand)),
      value_delta: '',
      variance_account_id: null as number | null,
      entry_date: asOf,
      memo: '',
    },
    change: itemChanges.createInventoryAdjustment,
    isCount: true,
    check: ({ adjustment_type, physical_qty, value_delta, variance_account_id }) => ({
      physical_qty:
        adjustment_type === 'quantity' && (physical_qty === '' || !(Number(physical_qty) >= 0))
          ? t('iva.reconciliation.physicalQtyRequired')
          : null,
      value_delta:
        adjustment_type === 'cost' && !Number(value_delta)
          ? t('iva.reconciliation.valueDeltaRequired')
          : null,
      variance_account_id:
        variance_account_id === null ? t('iva.reconciliation.varianceAccountRequired') : null,
    }),
    input: (_, { adjustment_type, physical_qty, value_delta, variance_account_id, ...posting }) => ({
      ...posting,
      item_id: item.item_id,
      variance_account_id: Number(variance_account_id),
      ...(adjustment_type === 'quantity'
        ? { adjustment_type, physical_qty: Number(physical_qty).toFixed(3) }
        : { adjustment_type, value_delta: Number(value_delta).toFixed(4) }),
    }),
    onSaved({ doc_no }, sent) {
      showSuccessToast(t('iva.reconciliation.success', { docNo: doc_no }));
      if (sent.adjustment_type === 'quantity') onCounted();
      onClose();
    },
  });
  const { adjustment_type, physical_qty, entry_date } = form.values;
  const isCount = adjustment_type === 'quantity';
  // The stock on the date of the entry, as the difference is posted on that date.
  const position = useQuery(reportQueries.inventoryRecon(entry_date));
  const bookItem = ({ items }: InventoryRecon) => items.find(({ item_id }) => item_id === item.item_id);
  const day = form.field('entry_date');

  return (
    <FormDialog
      title={t('iva.reconciliation.recordAdjustment')}
      size={640}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('iva.reconciliation.submit')}
      isIncomplete={isCount && checkQuery(position, (read) => bookItem(read) !== undefined) !== 'yes'}
    >
      <Text fw={600}>
        <bdi>{item.name}</bdi>
      </Text>
      <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="sm">
        <Select
          allowDeselect={false}
          label={t('iva.reconciliation.adjustmentType')}
          data={[
            { value: 'quantity', label: t('iva.reconciliation.quantity') },
            { value: 'cost', label: t('iva.reconciliation.costOnly') },
          ]}
          {...form.field('adjustment_type')}
        />
        {isCount ? (
          <NumberField
            required
            data-autofocus
            {...COUNTED}
            label={t('iva.reconciliation.physicalQty')}
            {...form.field('physical_qty')}
          />
        ) : (
          <NumberField
            required
            min={Number.NEGATIVE_INFINITY}
            // The decimal keyboard of phones has no minus key.
            inputMode="text"
            label={t('iva.reconciliation.valueDelta')}
            {...form.field('value_delta')}
          />
        )}
      </SimpleGrid>
      {isCount && (
        <Loaded query={position}>
          {(read) => <Variance row={bookItem(read)} physical={physical_qty} />}
        </Loaded>
      )}
      <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="sm">
        <AccountSelect
          required
          isEnglish
          label={t('iva.reconciliation.varianceAccount')}
          placeholder={t('iva.reconciliation.varianceAccount')}
          {...form.field('variance_account_id')}
        />
        <DateField
          label={t('iva.reconciliation.entryDate')}
          {...day}
          onChange={(typed) => day.onChange(typed || today())}
        />
      </SimpleGrid>
      <Textarea
        autosize
        minRows={2}
        label={t('iva.reconciliation.memo')}
        placeholder={t('iva.reconciliation.memo')}
        {...form.field('memo')}
      />
    </FormDialog>
  );
}

function Variance({ row, physical }: { row: StockRow | undefined; physical: string }) {
  const { t } = useTranslation();
  if (!row) return null;
  const { qty, value } = varianceOf(row, physical);
  return (
    <div>
      <FactLine label={`${t('iva.reconciliation.bookQty')}:`}>{row.qty_on_hand}</FactLine>
      <FactLine label={`${t('iva.reconciliation.varianceQty')}:`}>{qty}</FactLine>
      <FactLine label={`${t('iva.reconciliation.varianceValue')}:`}>
        <MoneyText value={value} />
      </FactLine>
    </div>
  );
}
