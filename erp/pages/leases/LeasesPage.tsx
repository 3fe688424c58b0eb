import { ComingSoon } from '../../shared/ComingSoon';

export default function LeasesPage() {
  return <ComingSoon title="nav.leases" />;
}
