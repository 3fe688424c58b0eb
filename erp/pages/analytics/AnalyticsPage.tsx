import { ComingSoon } from '../../shared/ComingSoon';

export default function AnalyticsPage() {
  return <ComingSoon title="nav.analytics" />;
}
