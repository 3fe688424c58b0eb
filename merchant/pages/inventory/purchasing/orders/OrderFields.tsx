import { Alert, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { isLocked, type PurchaseOrderDetail, purchasingQueries } from '../../../../api/stock/purchasing';
import { DialogForm } from '../../../../shared/stock/DialogForm';
import { StockFailure } from '../../../../shared/stock/StockFailure';
import classes from '../purchasing.module.css';
import { SupplierSelect } from '../shared/SupplierSelect';
import { OrderLines } from './OrderLines';
import { isReady, type OrderValues } from './orderForm';

interface OrderFieldsProps {
  /** The one that is edited. */
  order?: PurchaseOrderDetail;
  values: OrderValues;
  onValues: (values: OrderValues) => void;
  change: { isPending: boolean; error: unknown };
  onSave: () => void;
  onCancel: () => void;
}

/** The form of a purchase order, new or not. */
export function OrderFields({ order, values, onValues, change, onSave, onCancel }: OrderFieldsProps) {
  const { t } = useTranslation();
  const suppliers = useQuery(purchasingQueries.activeSuppliers());
  const locked = order !== undefined && isLocked(order);
  const set = (changes: Partial<OrderValues>) => onValues({ ...values, ...changes });
  const active = suppliers.data ?? [];
  // Nothing new is ordered from some, but this order is theirs.
  const own = order && !active.some(({ id }) => id === order.supplier_id);

  return (
    <DialogForm
      change={change}
      saveText={t(order ? 'inventory.purchasing.saveChanges' : 'inventory.purchasing.create')}
      isReady={isReady(values, locked)}
      onSave={onSave}
      onCancel={onCancel}
    >
      {suppliers.data?.length === 0 && <Alert color="yellow">{t('inventory.purchasing.needSupplier')}</Alert>}
      {!suppliers.data && <StockFailure error={suppliers.error} onRetry={suppliers.refetch} />}
      <div className={classes.pair}>
        <SupplierSelect
          data-autofocus={!locked || undefined}
          label={t('inventory.purchasing.supplier')}
          disabled={locked}
          suppliers={own ? [{ id: order.supplier_id, name: order.supplier_name }, ...active] : active}
          value={values.supplier}
          onChange={(supplier) => set({ supplier })}
        />
        <TextInput
          data-autofocus={locked || undefined}
          type="date"
          label={t('inventory.purchasing.expected')}
          value={values.date}
          onChange={(event) => set({ date: event.currentTarget.value })}
        />
      </div>
      <TextInput
        dir="auto"
        label={t('inventory.purchasing.note')}
        value={values.note}
        onChange={(event) => set({ note: event.currentTarget.value })}
      />
      <Text fw={600}>{t('inventory.purchasing.lines')}</Text>
      {locked ? (
        <Alert color="blue">{t('inventory.purchasing.linesLockedHint')}</Alert>
      ) : (
        <OrderLines lines={values.lines} onLines={(lines) => set({ lines })} />
      )}
    </DialogForm>
  );
}
