import { Textarea } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { expenseChanges } from '../../../api/expenses';
import { FormDialog } from '../../../shared/FormDialog';

interface RejectReportProps {
  id: number;
  opened: boolean;
  onClose(): void;
}

export function RejectReport({ id, opened, onClose }: RejectReportProps) {
  const form = useRecordForm({
    record: { comment: '' },
    change: expenseChanges.rejectExpenseReport,
    input: (_, { comment }) => ({ id, comment: comment.trim() }),
    onSaved() {
      onClose();
      notifications.show({ color: 'orange', message: 'রিজেক্ট → draft' });
    },
  });
  return (
    <FormDialog
      title="রিজেক্ট"
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText="রিজেক্ট"
      isIncomplete={!form.values.comment.trim()}
    >
      <Textarea
        data-autofocus
        autosize
        minRows={3}
        dir="auto"
        label="মন্তব্য (আবশ্যক)"
        {...form.field('comment')}
      />
    </FormDialog>
  );
}
