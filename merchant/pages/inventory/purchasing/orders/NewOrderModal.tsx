import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { purchaseOrderChanges } from '../../../../api/stock/purchasing';
import { useFailureToast } from '../../shared/useFailureToast';
import { PurchasingModal } from '../shared/PurchasingModal';
import { OrderFields } from './OrderFields';
import { NEW_ORDER, toNewOrder } from './orderForm';

interface NewOrderModalProps {
  opened: boolean;
  onClose: () => void;
  onSuppliers: () => void;
}

/** Keeps the typed values after "Cancel", until the order is saved. */
export function NewOrderModal({ opened, onClose, onSuppliers }: NewOrderModalProps) {
  const { t } = useTranslation();
  const [formKey, setFormKey] = useState(0);
  const showFailureToast = useFailureToast();
  const showLateFailure = (error: unknown) => showFailureToast(error, t('inventory.purchasing.newPo'));
  const form = useRecordForm({
    record: NEW_ORDER,
    change: purchaseOrderChanges.create,
    input: (_, values) => toNewOrder(values),
    onSaved() {
      setFormKey(formKey + 1);
      onClose();
    },
    // The form is still mounted after its dialog is closed.
    onFailure: (error) => !opened && showLateFailure(error),
    onLateFailure: showLateFailure,
  });
  function close() {
    form.leave();
    onClose();
  }
  return (
    <PurchasingModal
      keepMounted
      opened={opened}
      onClose={close}
      size={820}
      title={t('inventory.purchasing.newPo')}
    >
      <OrderFields key={formKey} form={form} onClose={close} onSuppliers={onSuppliers} />
    </PurchasingModal>
  );
}
