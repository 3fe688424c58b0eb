import { ComingSoon } from '../../shared/ComingSoon';

export default function UsersPage() {
  return <ComingSoon title="nav.users" />;
}
