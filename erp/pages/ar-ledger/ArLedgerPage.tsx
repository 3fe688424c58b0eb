import { ComingSoon } from '../../shared/ComingSoon';

export default function ArLedgerPage() {
  return <ComingSoon title="nav.arLedger" />;
}
