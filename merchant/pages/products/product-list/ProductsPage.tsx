import { ComingSoon } from '../../../shared/ComingSoon';

export default function ProductsPage() {
  return <ComingSoon titleKey="nav.products" />;
}
