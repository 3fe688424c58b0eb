import { ComingSoon } from '../../shared/ComingSoon';

export default function HomeDashboardPage() {
  return <ComingSoon titleKey="nav.dashboard" />;
}
