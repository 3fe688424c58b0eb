import { ComingSoon } from '../../shared/ComingSoon';

export default function SecuritySettingsPage() {
  return <ComingSoon titleKey="nav.security" />;
}
