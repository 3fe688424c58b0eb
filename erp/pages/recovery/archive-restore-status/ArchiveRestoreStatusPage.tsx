import { ComingSoon } from '../../../shared/ComingSoon';

export default function ArchiveRestoreStatusPage() {
  return <ComingSoon title="auth.archiveRestoreStatus.title" />;
}
