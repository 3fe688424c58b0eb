import { ComingSoon } from '../../../shared/ComingSoon';

export default function ExpensesPage() {
  return <ComingSoon title="nav.expenses" />;
}
