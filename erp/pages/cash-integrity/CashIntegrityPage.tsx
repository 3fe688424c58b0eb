import { ComingSoon } from '../../shared/ComingSoon';

export default function CashIntegrityPage() {
  return <ComingSoon title="nav.cashReconciliation" />;
}
