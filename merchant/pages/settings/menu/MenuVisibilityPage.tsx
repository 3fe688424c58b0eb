import { ComingSoon } from '../../../shared/ComingSoon';

export default function MenuVisibilityPage() {
  return <ComingSoon titleKey="nav.settingsMenu" />;
}
