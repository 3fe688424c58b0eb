import { ComingSoon } from '../../shared/ComingSoon';

export default function AuditPage() {
  return <ComingSoon title="nav.audit" />;
}
