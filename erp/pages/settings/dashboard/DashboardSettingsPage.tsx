import { ComingSoon } from '../../../shared/ComingSoon';

export default function DashboardSettingsPage() {
  return <ComingSoon title="common.user.settingsDashboardSettings" />;
}
