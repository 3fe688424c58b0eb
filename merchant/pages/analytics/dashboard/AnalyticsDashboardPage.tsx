import { ComingSoon } from '../../../shared/ComingSoon';

export default function AnalyticsDashboardPage() {
  return <ComingSoon titleKey="nav.analytics" />;
}
