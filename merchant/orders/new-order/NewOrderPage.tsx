/*
 * Renders the shared placeholder screen under the create order title key.
 */
import { ComingSoon } from '../../shared/ComingSoon';

export default function NewOrderPage() {
  return <ComingSoon titleKey="header.createOrder" />;
}
