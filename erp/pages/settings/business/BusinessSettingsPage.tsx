import { ComingSoon } from '../../../shared/ComingSoon';

export default function BusinessSettingsPage() {
  return <ComingSoon title="nav.businessSettings" />;
}
