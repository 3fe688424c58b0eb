import { Textarea, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type ExpenseLine, expenseChanges } from '../../../api/purchases/expenses';
import { useTranslation } from '../../../frame/useTranslation';
import { isValidAmount, normalizeAmount } from '../../../shared/amounts';
import { FormDialog } from '../../../shared/FormDialog';

interface EditLineProps {
  reportId: number;
  line: ExpenseLine;
  opened: boolean;
  onClose(): void;
}

/** Corrects a line that was read from a receipt. An empty amount leaves the old one unchanged. */
export function EditLine({ reportId, line, opened, onClose }: EditLineProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { amount: line.amount, merchant: line.merchant ?? '', description: line.description ?? '' },
    change: expenseChanges.updateExpenseLine,
    input: (_, { amount, merchant, description }) => ({
      id: line.id,
      reportId,
      opened: { amount: line.amount, merchant: line.merchant, description: line.description },
      edited: {
        amount: amount.trim() ? normalizeAmount(amount.trim()) : line.amount,
        merchant: merchant.trim() || null,
        description: description.trim() || null,
      },
    }),
    check: ({ amount }) => ({
      amount: !amount.trim() || isValidAmount(amount.trim()) ? null : t('common.validation.invalidAmount'),
    }),
    onSaved() {
      onClose();
      showSuccessToast('লাইন আপডেট');
    },
  });
  return (
    <FormDialog title="লাইন এডিট" opened={opened} onClose={onClose} size={480} form={form} saveText="সংরক্ষণ">
      <NumberField data-autofocus label="পরিমাণ" {...form.field('amount')} />
      <TextInput dir="auto" label="মার্চেন্ট" {...form.field('merchant')} />
      <Textarea autosize minRows={2} dir="auto" label="বিবরণ" {...form.field('description')} />
    </FormDialog>
  );
}
