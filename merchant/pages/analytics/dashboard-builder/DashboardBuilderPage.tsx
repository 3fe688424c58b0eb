import { ComingSoon } from '../../../shared/ComingSoon';

export default function DashboardBuilderPage() {
  return <ComingSoon titleKey="nav.dashboardBuilder" />;
}
