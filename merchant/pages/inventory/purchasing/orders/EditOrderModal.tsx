import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { type PurchaseOrderDetail, purchaseOrderChanges } from '../../../../api/purchasing';
import { PurchasingModal } from '../shared/PurchasingModal';
import { OrderFields } from './OrderFields';
import { isLocked, sentLines, valuesOf } from './orderForm';

interface EditOrderModalProps {
  order: PurchaseOrderDetail;
  opened: boolean;
  onClose: () => void;
}

/** Its fields begin with the order at each opening. */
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
  const [values, setValues] = useState(() => valuesOf(order));
  const save = useChange(purchaseOrderChanges.update, { onDone: onClose });

  function press() {
    const { supplier, date, note, lines } = values;
    if (supplier === null) return;
    save.press({
      id: order.id,
      expected_date: date || null,
      note: note.trim() || null,
      ...(!isLocked(order) && { supplier_id: supplier, lines: sentLines(lines) }),
    });
  }

  return (
    <OrderFields
      order={order}
      values={values}
      onValues={setValues}
      change={save}
      onSave={press}
      onCancel={onClose}
    />
  );
}
