import { ComingSoon } from '../../shared/ComingSoon';

export default function OrderScannerPage() {
  return <ComingSoon titleKey="nav.scanner" />;
}
