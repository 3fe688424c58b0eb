import { SimpleGrid, Textarea } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useToday } from '../../../../common/values/useToday';
import { DEFAULT_ACCOUNT_CODE } from '../../../api/books/chart';
import { expenseChanges } from '../../../api/purchases/expenses';
import { isValidAmount, normalizeAmount } from '../../../shared/amounts';
import { DateField } from '../../../shared/DateField';
import { FormDialog } from '../../../shared/FormDialog';
import { AccountSelect } from '../../../shared/pickers/AccountSelect';
import { EmployeeSelect } from '../shared/EmployeeSelect';

interface DialogProps {
  opened: boolean;
  onClose(): void;
}

export function IssueAdvance({ opened, onClose }: DialogProps) {
  const today = useToday();
  const form = useRecordForm({
    record: {
      party_id: null as number | null,
      issue_date: today,
      amount: '',
      cash_account_id: null as number | null,
      memo: '',
    },
    change: expenseChanges.createCashAdvance,
    input: (_, { party_id, issue_date, amount, cash_account_id, memo }) => ({
      party_id: party_id ?? 0,
      issue_date,
      amount: normalizeAmount(amount.trim()),
      ...(cash_account_id === null ? { cash_account_code: DEFAULT_ACCOUNT_CODE } : { cash_account_id }),
      ...(memo.trim() && { memo: memo.trim() }),
    }),
    onSaved() {
      onClose();
      showSuccessToast('Cash advance issued');
    },
  });
  const { party_id, amount } = form.values;
  return (
    <FormDialog
      title="Cash Advance"
      opened={opened}
      onClose={onClose}
      form={form}
      saveText="Issue & Post"
      isIncomplete={party_id === null || !isValidAmount(amount.trim())}
    >
      <EmployeeSelect data-autofocus {...form.field('party_id')} />
      <SimpleGrid cols={2} spacing="sm">
        <DateField
          label="Issue Date"
          {...form.field('issue_date')}
          onChange={(day) => form.set({ issue_date: day || today })}
        />
        <NumberField required label="Amount" {...form.field('amount')} />
      </SimpleGrid>
      <AccountSelect
        money
        label="Cash / Bank Account"
        placeholder={`Default ${DEFAULT_ACCOUNT_CODE}`}
        {...form.field('cash_account_id')}
      />
      <Textarea autosize minRows={2} dir="auto" label="Memo" {...form.field('memo')} />
    </FormDialog>
  );
}
