import { ComingSoon } from '../../../shared/ComingSoon';

export default function PayrollPage() {
  return <ComingSoon titleKey="nav.hrmPayroll" />;
}
