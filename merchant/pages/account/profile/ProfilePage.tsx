import { ComingSoon } from '../../../shared/ComingSoon';

export default function ProfilePage() {
  return <ComingSoon titleKey="shell.profile" />;
}
