import { ComingSoon } from '../../../shared/ComingSoon';

export default function ProductDetailPage() {
  return <ComingSoon titleKey="nav.products" />;
}
