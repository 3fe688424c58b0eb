import { ComingSoon } from '../../shared/ComingSoon';

export default function CrossSellPage() {
  return <ComingSoon titleKey="nav.crossSell" />;
}
