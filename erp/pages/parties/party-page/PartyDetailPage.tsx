import { ComingSoon } from '../../../shared/ComingSoon';

export default function PartyDetailPage() {
  return <ComingSoon title="nav.parties" />;
}
