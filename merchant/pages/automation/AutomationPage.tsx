import { ComingSoon } from '../../shared/ComingSoon';

export default function AutomationPage() {
  return <ComingSoon titleKey="nav.automation" />;
}
