import { ComingSoon } from '../../../shared/ComingSoon';

export default function InvoiceDetailPage() {
  return <ComingSoon title="nav.invoicing" />;
}
