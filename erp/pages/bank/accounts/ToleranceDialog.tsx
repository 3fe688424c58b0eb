import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { bankChanges, type ReconcilableAccount } from '../../../api/treasury/bank';
import { FormDialog } from '../../../shared/FormDialog';

interface ToleranceDialogProps {
  account: ReconcilableAccount;
  onClose(): void;
}

/** Sets by how many days a statement line and its posting may differ. */
export function ToleranceDialog({ account, onClose }: ToleranceDialogProps) {
  const form = useRecordForm({
    record: { days: String(account.date_tolerance_days) },
    change: bankChanges.updateBankDateTolerance,
    input: (_, { days }) => ({ account_id: account.account_id, date_tolerance_days: Number(days) || 0 }),
    onSaved() {
      showSuccessToast('Date tolerance updated');
      onClose();
    },
  });
  return (
    <FormDialog title="Edit Date Tolerance" size={440} opened onClose={onClose} form={form} saveText="Save">
      <NumberField label="Days (0–30)" decimals={0} max={30} data-autofocus {...form.field('days')} />
    </FormDialog>
  );
}
