import { ComingSoon } from '../../shared/ComingSoon';

export default function BankReconciliationPage() {
  return <ComingSoon title="nav.bankReconciliation" />;
}
