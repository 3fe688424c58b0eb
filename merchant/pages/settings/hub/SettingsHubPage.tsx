import { ComingSoon } from '../../../shared/ComingSoon';

export default function SettingsHubPage() {
  return <ComingSoon titleKey="shell.brimvaleSettings" />;
}
