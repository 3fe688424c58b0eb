import { ComingSoon } from '../../../shared/ComingSoon';

export default function ClassicReportsPage() {
  return <ComingSoon titleKey="nav.classicReports" />;
}
