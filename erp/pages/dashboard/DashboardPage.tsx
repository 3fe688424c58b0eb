import { ComingSoon } from '../../shared/ComingSoon';

export default function DashboardPage() {
  return <ComingSoon title="nav.dashboard" />;
}
