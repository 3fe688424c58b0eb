import { useTranslation } from 'react-i18next';
import type { SupplierBill } from '../../../../api/stock/purchasing';
import { PurchasingModal } from '../shared/PurchasingModal';
import { BillForm } from './BillForm';
import { PaymentForm } from './PaymentForm';

export type MoneyForm = 'bill' | 'payment';

interface MoneyDialogProps {
  opened: boolean;
  form: MoneyForm;
  /** The bill to edit or pay. */
  bill: SupplierBill | null;
  onClose: () => void;
}

/** The form is reset each time the dialog opens. */
export function MoneyDialog({ opened, form, bill, onClose }: MoneyDialogProps) {
  const { t } = useTranslation();
  const billTitle = bill ? 'inventory.bills.editBill' : 'inventory.bills.newBill';
  const Form = form === 'bill' ? BillForm : PaymentForm;
  return (
    <PurchasingModal
      opened={opened}
      onClose={onClose}
      size={560}
      title={t(form === 'bill' ? billTitle : 'inventory.bills.recordPayment')}
    >
      <Form key={bill?.id} bill={bill} onClose={onClose} />
    </PurchasingModal>
  );
}
