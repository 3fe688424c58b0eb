import { ComingSoon } from '../../shared/ComingSoon';

export default function ItemsPage() {
  return <ComingSoon title="nav.inventory" />;
}
