import { ComingSoon } from '../../shared/ComingSoon';

export default function CurrenciesPage() {
  return <ComingSoon title="nav.currencies" />;
}
