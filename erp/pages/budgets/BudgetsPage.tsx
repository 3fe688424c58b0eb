import { ComingSoon } from '../../shared/ComingSoon';

export default function BudgetsPage() {
  return <ComingSoon title="nav.budgets" />;
}
