import { ComingSoon } from '../../shared/ComingSoon';

export default function PeriodClosePage() {
  return <ComingSoon title="nav.periodClose" />;
}
