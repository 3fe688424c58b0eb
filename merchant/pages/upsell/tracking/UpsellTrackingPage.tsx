import { ComingSoon } from '../../../shared/ComingSoon';

export default function UpsellTrackingPage() {
  return <ComingSoon titleKey="nav.upsellTracking" />;
}
