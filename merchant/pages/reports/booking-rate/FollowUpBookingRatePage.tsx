import { ComingSoon } from '../../../shared/ComingSoon';

export default function FollowUpBookingRatePage() {
  return <ComingSoon titleKey="nav.ana15" />;
}
