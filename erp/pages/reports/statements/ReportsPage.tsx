import { ComingSoon } from '../../../shared/ComingSoon';

export default function ReportsPage() {
  return <ComingSoon title="nav.reports" />;
}
