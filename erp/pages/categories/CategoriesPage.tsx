import { ComingSoon } from '../../shared/ComingSoon';

export default function CategoriesPage() {
  return <ComingSoon title="nav.category" />;
}
