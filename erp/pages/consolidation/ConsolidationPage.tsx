import { ComingSoon } from '../../shared/ComingSoon';

export default function ConsolidationPage() {
  return <ComingSoon title="nav.consolidation" />;
}
