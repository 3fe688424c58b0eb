import { useTranslation } from 'react-i18next';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import {
  hasReceivedGoods,
  type PurchaseOrderDetail,
  purchaseOrderChanges,
} from '../../../../api/stock/purchasing';
import { useFailureToast } from '../../shared/useFailureToast';
import { PurchasingModal } from '../shared/PurchasingModal';
import { OrderFields } from './OrderFields';
import { toOrderUpdate, valuesOf } from './orderForm';

interface EditOrderModalProps {
  order: PurchaseOrderDetail;
  opened: boolean;
  onClose: () => void;
}

/** The form starts with the stored order each time the dialog opens. */
export function EditOrderModal({ order, opened, onClose }: EditOrderModalProps) {
  const { t } = useTranslation();
  return (
    <PurchasingModal
      opened={opened}
      onClose={onClose}
      size={820}
      title={`${t('inventory.purchasing.editPo')} · ${order.po_no}`}
    >
      <EditOrderForm order={order} onClose={onClose} />
    </PurchasingModal>
  );
}

function EditOrderForm({ order, onClose }: Omit<EditOrderModalProps, 'opened'>) {
  const locked = hasReceivedGoods(order);
  const record = valuesOf(order);
  const showLateFailure = useFailureToast();
  const form = useRecordForm({
    record,
    change: purchaseOrderChanges.update,
    input: (_, values) => ({
      id: order.id,
      opened: toOrderUpdate(record, locked),
      edited: toOrderUpdate(values, locked),
    }),
    onSaved: onClose,
    onLateFailure: (error) => showLateFailure(error, order.po_no),
  });
  return <OrderFields order={order} form={form} onClose={onClose} />;
}
