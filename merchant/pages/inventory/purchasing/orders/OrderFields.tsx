import { Alert, Button, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import type { RecordForm } from '../../../../../common/office/form/useRecordForm';
import {
  hasReceivedGoods,
  type PurchaseOrderDetail,
  purchasingQueries,
} from '../../../../api/stock/purchasing';
import { RowsFailure } from '../../../../shared/catalogue/RowsFailure';
import { StockFailure } from '../../shared/StockFailure';
import { StockForm } from '../../shared/StockForm';
import classes from '../purchasing.module.css';
import { SupplierSelect } from '../shared/SupplierSelect';
import { OrderLines } from './OrderLines';
import { isOrderComplete, type OrderValues } from './orderForm';

interface OrderFieldsProps {
  /** The order to edit; undefined for a new one. */
  order?: PurchaseOrderDetail;
  form: RecordForm<OrderValues>;
  onClose: () => void;
  /** Opens the list of suppliers to add one, and keeps the order's values. */
  onSuppliers?: () => void;
}

/** Form of a new or existing purchase order. */
export function OrderFields({ order, form, onClose, onSuppliers }: OrderFieldsProps) {
  const { t } = useTranslation();
  const suppliers = useQuery(purchasingQueries.activeSuppliers());
  const locked = order !== undefined && hasReceivedGoods(order);
  const { supplier_id, lines } = form.values;
  const active = suppliers.data ?? [];
  // The order's supplier may be inactive, but has to stay in the list.
  const isSupplierInactive = order && !active.some(({ id }) => id === order.supplier_id);

  return (
    <StockForm
      form={form}
      isLong
      saveText={t(order ? 'inventory.purchasing.saveChanges' : 'inventory.purchasing.create')}
      isIncomplete={!isOrderComplete(form.values, locked)}
      onClose={onClose}
    >
      {suppliers.data?.length === 0 && (
        <Alert color="yellow">
          {t('inventory.purchasing.needSupplier')}
          {onSuppliers && (
            <Button display="block" mt="xs" onClick={onSuppliers}>
              {t('inventory.purchasing.suppliers')}
            </Button>
          )}
        </Alert>
      )}
      {!suppliers.data && <StockFailure error={suppliers.error} onRetry={suppliers.refetch} />}
      <div className={classes.pair}>
        <SupplierSelect
          data-autofocus={!locked || undefined}
          label={t('inventory.purchasing.supplier')}
          disabled={locked}
          loading={suppliers.isPending}
          suppliers={
            isSupplierInactive ? [{ id: order.supplier_id, name: order.supplier_name }, ...active] : active
          }
          error={form.field('supplier_id').error}
          value={supplier_id}
          onChange={(id) => form.set({ supplier_id: id })}
        />
        <TextInput
          data-autofocus={locked || undefined}
          type="date"
          label={t('inventory.purchasing.expected')}
          {...form.field('expected_date')}
        />
      </div>
      <TextInput dir="auto" label={t('inventory.purchasing.note')} {...form.field('note')} />
      <Text fw={600}>{t('inventory.purchasing.lines')}</Text>
      {locked ? (
        <Alert color="blue">{t('inventory.purchasing.linesLockedHint')}</Alert>
      ) : (
        <OrderLines lines={lines} onLines={(changed) => form.set({ lines: changed })} />
      )}
      <RowsFailure form={form} name="lines" />
    </StockForm>
  );
}
