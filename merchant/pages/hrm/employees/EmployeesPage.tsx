import { ComingSoon } from '../../../shared/ComingSoon';

export default function EmployeesPage() {
  return <ComingSoon titleKey="nav.hrmEmployees" />;
}
