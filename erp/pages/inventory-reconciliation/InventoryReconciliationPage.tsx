import { ComingSoon } from '../../shared/ComingSoon';

export default function InventoryReconciliationPage() {
  return <ComingSoon title="nav.inventoryReconciliation" />;
}
