import { ComingSoon } from '../../../shared/ComingSoon';

export default function UsersAndRolesPage() {
  return <ComingSoon titleKey="nav.hrm" />;
}
