import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { purchaseOrderChanges } from '../../../../api/stock/purchasing';
import { useFailureToast } from '../../shared/useFailureToast';
import { PurchasingModal } from '../shared/PurchasingModal';
import { OrderFields } from './OrderFields';
import { NEW_ORDER, newOrder } from './orderForm';

interface NewOrderModalProps {
  opened: boolean;
  onClose: () => void;
  onSuppliers: () => void;
}

/** Keeps the typed values after "Cancel", until the order is saved. */
export function NewOrderModal({ opened, onClose, onSuppliers }: NewOrderModalProps) {
  const { t } = useTranslation();
  const [round, setRound] = useState(0);
  const tellLate = useFailureToast();
  const tell = (error: unknown) => tellLate(error, t('inventory.purchasing.newPo'));
  const form = useRecordForm({
    record: NEW_ORDER,
    change: purchaseOrderChanges.create,
    input: (_, values) => newOrder(values),
    onSaved() {
      setRound(round + 1);
      onClose();
    },
    // The form is still mounted after its dialog is closed.
    onFailure: (error) => !opened && tell(error),
    onLateFailure: tell,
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
      <OrderFields key={round} form={form} onClose={close} onSuppliers={onSuppliers} />
    </PurchasingModal>
  );
}
