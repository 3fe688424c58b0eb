import { ComingSoon } from '../../../shared/ComingSoon';

export default function DeletionStatusPage() {
  return <ComingSoon title="auth.deletionStatus.title" />;
}
