import { ComingSoon } from '../../../shared/ComingSoon';

export default function InvoicingPage() {
  return <ComingSoon title="nav.invoicing" />;
}
