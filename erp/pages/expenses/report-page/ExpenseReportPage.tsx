import { ComingSoon } from '../../../shared/ComingSoon';

export default function ExpenseReportPage() {
  return <ComingSoon title="nav.expenses" />;
}
