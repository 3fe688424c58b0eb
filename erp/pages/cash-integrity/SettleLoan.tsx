import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { cashChanges, type LenderLoan } from '../../api/books/cash';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';
import { AccountSelect } from '../../shared/pickers/AccountSelect';

interface SettleLoanProps {
  loan: LenderLoan;
  opened: boolean;
  onClose(): void;
}

/** Pays a lender back in full. */
export function SettleLoan({ loan, opened, onClose }: SettleLoanProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { money_account_id: null as number | null },
    change: cashChanges.settleCashLoan,
    input: (_, { money_account_id }) => ({ id: loan.id, money_account_id: Number(money_account_id) }),
    onSaved() {
      showSuccessToast(t('cash.notifications.loanSettled'));
      onClose();
    },
  });
  return (
    <FormDialog
      title={t('cash.settleModal.title')}
      size={440}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('cash.settleModal.confirm')}
      isIncomplete={form.values.money_account_id === null}
    >
      <AccountSelect
        money
        required
        data-autofocus
        label={t('common.field.moneyAccount')}
        {...form.field('money_account_id')}
      />
    </FormDialog>
  );
}
