import { ComingSoon } from '../../../shared/ComingSoon';

export default function NetProfitPage() {
  return <ComingSoon titleKey="nav.netProfit" />;
}
