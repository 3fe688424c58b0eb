import { ComingSoon } from '../../shared/ComingSoon';

export default function RevenueRecognitionPage() {
  return <ComingSoon title="nav.revenue" />;
}
