import { ComingSoon } from '../../../shared/ComingSoon';

export default function CodSettlementDetailPage() {
  return <ComingSoon titleKey="nav.settlements" />;
}
