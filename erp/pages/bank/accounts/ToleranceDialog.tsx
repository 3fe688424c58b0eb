import { NumberInput } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../common/office/toasts';
import { bankChanges, type ReconcilableAccount } from '../../../api/treasury/bank';
import { FormDialog } from '../../../shared/FormDialog';

interface ToleranceDialogProps {
  account: ReconcilableAccount;
  onClose(): void;
}

/** By how many days the bank and the books may differ. */
export function ToleranceDialog({ account, onClose }: ToleranceDialogProps) {
  const form = useRecordForm({
    record: { days: account.date_tolerance_days as number | string },
    change: bankChanges.updateBankDateTolerance,
    input: (_, { days }) => ({ account_id: account.account_id, date_tolerance_days: Number(days) || 0 }),
    onSaved() {
      showSuccessToast('Date tolerance updated');
      onClose();
    },
  });
  return (
    <FormDialog title="Edit Date Tolerance" size={440} opened onClose={onClose} form={form} saveText="Save">
      <NumberInput
        label="Days (0–30)"
        min={0}
        max={30}
        allowDecimal={false}
        clampBehavior="strict"
        data-autofocus
        {...form.field('days')}
      />
    </FormDialog>
  );
}
