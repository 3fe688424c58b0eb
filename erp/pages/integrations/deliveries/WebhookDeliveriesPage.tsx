import { ComingSoon } from '../../../shared/ComingSoon';

export default function WebhookDeliveriesPage() {
  return <ComingSoon title="nav.webhookDeliveries" />;
}
