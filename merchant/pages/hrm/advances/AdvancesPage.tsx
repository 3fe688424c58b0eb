import { ComingSoon } from '../../../shared/ComingSoon';

export default function AdvancesPage() {
  return <ComingSoon titleKey="nav.hrmAdvances" />;
}
