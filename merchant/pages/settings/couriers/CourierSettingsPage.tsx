import { ComingSoon } from '../../../shared/ComingSoon';

export default function CourierSettingsPage() {
  return <ComingSoon titleKey="nav.courierIntegration" />;
}
