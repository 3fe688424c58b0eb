import { ComingSoon } from '../../shared/ComingSoon';

export default function FollowUpsPage() {
  return <ComingSoon titleKey="nav.followups" />;
}
