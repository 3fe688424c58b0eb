import { ComingSoon } from '../../../shared/ComingSoon';

export default function TreasuryLoansPage() {
  return <ComingSoon title="nav.treasuryAndLoans" />;
}
