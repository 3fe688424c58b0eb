import { ComingSoon } from '../../shared/ComingSoon';

export default function InventoryPage() {
  return <ComingSoon titleKey="nav.inventory" />;
}
