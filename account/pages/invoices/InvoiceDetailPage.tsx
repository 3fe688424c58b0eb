import { useTexts } from '../../frame/i18n';
import { ComingLater } from '../../shared/ComingLater';

export default function InvoiceDetailPage() {
  const t = useTexts();
  return <ComingLater title={t('invoices.title')} />;
}
