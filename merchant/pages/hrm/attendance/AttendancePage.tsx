import { ComingSoon } from '../../../shared/ComingSoon';

export default function AttendancePage() {
  return <ComingSoon titleKey="nav.hrmAttendance" />;
}
