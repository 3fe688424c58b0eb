import { ComingSoon } from '../../../shared/ComingSoon';

export default function AdSpendPage() {
  return <ComingSoon titleKey="nav.adSpend" />;
}
