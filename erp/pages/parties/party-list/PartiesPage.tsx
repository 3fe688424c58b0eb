import { ComingSoon } from '../../../shared/ComingSoon';

export default function PartiesPage() {
  return <ComingSoon title="nav.parties" />;
}
