import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { showSuccessToast } from '../../../common/office/toasts';
import { budgetChanges } from '../../api/treasury/budgets';
import { useTranslation } from '../../frame/useTranslation';
import { amountError, normalizeAmount } from '../../shared/amounts';
import { FormDialog } from '../../shared/FormDialog';
import { CategorySelect } from '../../shared/pickers/CategorySelect';

const EMPTY = { category_id: null as number | null, amount: '' };

interface BudgetLineDialogProps {
  periodId: number;
  opened: boolean;
  onClose(): void;
  onFailure(error: unknown): void;
}

export function BudgetLineDialog({ periodId, opened, onClose, onFailure }: BudgetLineDialogProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY,
    change: budgetChanges.createBudgetLine,
    input: (_, { category_id, amount }) => ({
      period_id: periodId,
      category_id: Number(category_id),
      amount: normalizeAmount(amount),
    }),
    check: ({ category_id, amount }) => ({
      category_id: category_id === null ? t('budgets.modal.validation.categoryRequired') : null,
      amount: amount ? amountError(amount) : t('common.validation.amountRequired'),
    }),
    onSaved() {
      showSuccessToast(t('budgets.notifications.saved'));
      onClose();
    },
    onFailure,
  });
  return (
    <FormDialog title={t('budgets.modal.title')} opened={opened} onClose={onClose} size={440} form={form}>
      <CategorySelect
        data-autofocus
        kind="expense"
        label={t('budgets.modal.categoryLabel')}
        placeholder={t('budgets.modal.categoryPlaceholder')}
        {...form.field('category_id')}
      />
      <NumberField label={t('common.field.amount')} {...form.field('amount')} />
    </FormDialog>
  );
}
