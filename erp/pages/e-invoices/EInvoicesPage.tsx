import { ComingSoon } from '../../shared/ComingSoon';

export default function EInvoicesPage() {
  return <ComingSoon title="nav.eInvoices" />;
}
