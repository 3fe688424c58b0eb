import { ComingSoon } from '../../shared/ComingSoon';

export default function BugReportsPage() {
  return <ComingSoon titleKey="nav.bugReports" />;
}
