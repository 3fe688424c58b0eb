import { ComingSoon } from '../../../shared/ComingSoon';

export default function PayablesPage() {
  return <ComingSoon title="nav.bills" />;
}
