import { ComingSoon } from '../../../shared/ComingSoon';

export default function ProductFormPage() {
  return <ComingSoon titleKey="nav.products" />;
}
