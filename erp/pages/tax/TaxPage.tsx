import { ComingSoon } from '../../shared/ComingSoon';

export default function TaxPage() {
  return <ComingSoon title="nav.taxMushak" />;
}
