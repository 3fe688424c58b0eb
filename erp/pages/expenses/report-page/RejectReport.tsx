import { notifications } from '@mantine/notifications';
import { expenseChanges } from '../../../api/purchases/expenses';
import { ReasonDialog } from '../../../shared/ReasonDialog';

interface RejectReportProps {
  id: number;
  opened: boolean;
  onClose(): void;
}

export const RejectReport = ({ id, ...dialog }: RejectReportProps) => (
  <ReasonDialog
    {...dialog}
    title="রিজেক্ট"
    label="মন্তব্য (আবশ্যক)"
    confirm="রিজেক্ট"
    change={expenseChanges.rejectExpenseReport}
    input={(comment) => ({ id, comment: comment.trim() })}
    onDone={() => notifications.show({ color: 'orange', message: 'রিজেক্ট → draft' })}
  />
);
