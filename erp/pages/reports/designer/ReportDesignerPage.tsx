import { ComingSoon } from '../../../shared/ComingSoon';

export default function ReportDesignerPage() {
  return <ComingSoon title="nav.reportDesigner" />;
}
