import { ComingSoon } from '../../shared/ComingSoon';

export default function CostCentersPage() {
  return <ComingSoon title="nav.costCenters" />;
}
