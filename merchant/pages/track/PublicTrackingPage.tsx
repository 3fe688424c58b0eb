import { ComingSoon } from '../../shared/ComingSoon';

export default function PublicTrackingPage() {
  return <ComingSoon titleKey="publicTracking.title" />;
}
