import { ComingSoon } from '../../shared/ComingSoon';

export default function GeneralLedgerPage() {
  return <ComingSoon title="nav.reports" />;
}
