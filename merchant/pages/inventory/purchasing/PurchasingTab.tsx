import { ComingSoon } from '../../../shared/ComingSoon';

export default function PurchasingTab() {
  return <ComingSoon titleKey="inventory.tabs.purchasing" />;
}
