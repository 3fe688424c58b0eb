import { ComingSoon } from '../../shared/ComingSoon';

export default function SettlementsPage() {
  return <ComingSoon title="nav.paymentSettlement" />;
}
