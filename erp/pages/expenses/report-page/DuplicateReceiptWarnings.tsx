import { Alert } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import type { DuplicateReceiptWarning } from '../../../api/purchases/expenses';
import { formatDecimal } from '../../../shared/amounts';

const MAX_LISTED = 5;

/** Lists receipts that may have been submitted before. Only a warning. */
export function DuplicateReceiptWarnings({ warnings }: { warnings: readonly DuplicateReceiptWarning[] }) {
  if (warnings.length === 0) return null;
  return (
    <Alert
      color="orange"
      icon={<IconAlertTriangle size={20} stroke={1.6} />}
      title="সম্ভাব্য ডুপ্লিকেট রসিদ (সতর্কতা — ব্লক নয়)"
    >
      {warnings.slice(0, MAX_LISTED).map(({ report_id, line_id, merchant, amount, expense_date, reason }) => (
        <div key={line_id} dir="auto">
          রিপোর্ট #{report_id} লাইন #{line_id}: {merchant ?? '—'} {formatDecimal(amount)} ({expense_date}) —{' '}
          {reason}
        </div>
      ))}
    </Alert>
  );
}
