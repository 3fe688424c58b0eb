import { ComingSoon } from '../../../shared/ComingSoon';

export default function VendorBillDetailPage() {
  return <ComingSoon title="nav.bills" />;
}
