import { ComingSoon } from '../../../shared/ComingSoon';

export default function LoanDetailPage() {
  return <ComingSoon title="nav.treasuryAndLoans" />;
}
