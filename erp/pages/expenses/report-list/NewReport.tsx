import { SimpleGrid, Textarea, TextInput } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useNavigate } from 'react-router';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useToday } from '../../../../common/values/useToday';
import { type DuplicateReceiptWarning, expenseChanges } from '../../../api/purchases/expenses';
import { useTranslation } from '../../../frame/useTranslation';
import { isValidAmount } from '../../../shared/amounts';
import { DateField } from '../../../shared/DateField';
import { FormDialog } from '../../../shared/FormDialog';
import { EmployeeSelect } from '../shared/EmployeeSelect';
import { newReport, type ReportValues } from './newReport';

interface DialogProps {
  opened: boolean;
  onClose(): void;
}

export function NewReport({ opened, onClose }: DialogProps) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const record: ReportValues = {
    party_id: null,
    report_date: useToday(),
    amount: '',
    merchant: '',
    memo: '',
  };
  const form = useRecordForm({
    record,
    change: expenseChanges.createExpenseReport,
    input: (_, values) => newReport(values),
    check: ({ amount }) => ({
      amount: !amount.trim() || isValidAmount(amount.trim()) ? null : t('common.validation.invalidAmount'),
    }),
    onSaved({ id, duplicate_warnings }) {
      notifyCreated(duplicate_warnings ?? []);
      onClose();
      void navigate(`/expenses/${id}`);
    },
  });
  const { party_id, amount, merchant } = form.values;
  return (
    <FormDialog
      title="New Expense Report"
      opened={opened}
      onClose={onClose}
      form={form}
      saveText="Create"
      isIncomplete={party_id === null}
    >
      <EmployeeSelect data-autofocus {...form.field('party_id')} />
      <SimpleGrid cols={2} spacing="sm">
        <DateField
          label="Report Date"
          {...form.field('report_date')}
          onChange={(day) => form.set({ report_date: day || record.report_date })}
        />
        <NumberField label="Line Amount (optional)" {...form.field('amount')} />
      </SimpleGrid>
      <TextInput
        dir="auto"
        label="Merchant"
        description={merchant.trim() && !amount.trim() ? 'Kept only together with a line amount.' : undefined}
        {...form.field('merchant')}
      />
      <Textarea autosize minRows={3} dir="auto" label="Memo" {...form.field('memo')} />
    </FormDialog>
  );
}

function notifyCreated(warnings: readonly DuplicateReceiptWarning[]): void {
  if (warnings.length === 0) {
    showSuccessToast('Expense report created');
    return;
  }
  notifications.show({
    color: 'orange',
    title: 'Possible duplicate receipt',
    message: `${warnings.length} match(es) — open the report to review`,
  });
}
