import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { purchaseOrderChanges } from '../../../../api/stock/purchasing';
import { PurchasingModal } from '../shared/PurchasingModal';
import { OrderFields } from './OrderFields';
import { NEW_ORDER, sentLines } from './orderForm';

interface NewOrderModalProps {
  opened: boolean;
  onClose: () => void;
}

/** What was typed stays after "Cancel", until it is saved. */
export function NewOrderModal({ opened, onClose }: NewOrderModalProps) {
  const { t } = useTranslation();
  const [round, setRound] = useState(0);
  return (
    <PurchasingModal
      keepMounted
      opened={opened}
      onClose={onClose}
      size={820}
      title={t('inventory.purchasing.newPo')}
    >
      <NewOrderForm
        key={round}
        onCancel={onClose}
        onSaved={() => {
          onClose();
          setRound(round + 1);
        }}
      />
    </PurchasingModal>
  );
}

function NewOrderForm({ onCancel, onSaved }: { onCancel: () => void; onSaved: () => void }) {
  const [values, setValues] = useState(NEW_ORDER);
  const save = useChange(purchaseOrderChanges.create, {
    isForm: true,
    onDone: onSaved,
  });

  function cancel() {
    save.leave();
    onCancel();
  }

  function press() {
    const { supplier, date, note, lines } = values;
    if (supplier === null) return;
    save.press({
      supplier_id: supplier,
      ...(date && { expected_date: date }),
      ...(note.trim() && { note: note.trim() }),
      lines: sentLines(lines),
    });
  }

  return <OrderFields values={values} onValues={setValues} change={save} onSave={press} onCancel={cancel} />;
}
