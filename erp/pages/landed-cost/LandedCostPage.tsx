import { ComingSoon } from '../../shared/ComingSoon';

export default function LandedCostPage() {
  return <ComingSoon title="nav.landedCost" />;
}
