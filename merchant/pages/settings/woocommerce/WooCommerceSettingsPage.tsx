import { ComingSoon } from '../../../shared/ComingSoon';

export default function WooCommerceSettingsPage() {
  return <ComingSoon titleKey="nav.websiteIntegration" />;
}
