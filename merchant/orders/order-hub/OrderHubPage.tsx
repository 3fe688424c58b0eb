/*
 * Renders the shared placeholder screen under the new orders title key.
 */
import { ComingSoon } from '../../shared/ComingSoon';

export default function OrderHubPage() {
  return <ComingSoon titleKey="nav.newOrders" />;
}
