import { ComingSoon } from '../../shared/ComingSoon';

export default function ApprovalWorkflowPage() {
  return <ComingSoon title="nav.workflow" />;
}
