import { ComingSoon } from '../../../shared/ComingSoon';

export default function AdvancedSettingsPage() {
  return <ComingSoon titleKey="nav.advancedSettings" />;
}
