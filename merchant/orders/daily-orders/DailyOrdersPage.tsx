/*
 * Renders the shared placeholder screen under the daily orders title key.
 */
import { ComingSoon } from '../../shared/ComingSoon';

export default function DailyOrdersPage() {
  return <ComingSoon titleKey="nav.dailyOrders" />;
}
