import { ComingSoon } from '../../../shared/ComingSoon';

export default function CompanySettingsPage() {
  return <ComingSoon title="common.user.settingsCompany" />;
}
