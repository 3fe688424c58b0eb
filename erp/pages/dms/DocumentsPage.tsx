import { ComingSoon } from '../../shared/ComingSoon';

export default function DocumentsPage() {
  return <ComingSoon title="nav.dms" />;
}
