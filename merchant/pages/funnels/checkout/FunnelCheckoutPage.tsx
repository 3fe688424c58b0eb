import { ComingSoon } from '../../../shared/ComingSoon';

export default function FunnelCheckoutPage() {
  return <ComingSoon titleKey="nav.funnels" />;
}
