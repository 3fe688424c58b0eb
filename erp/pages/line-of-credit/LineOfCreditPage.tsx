import { ComingSoon } from '../../shared/ComingSoon';

export default function LineOfCreditPage() {
  return <ComingSoon title="nav.loc" />;
}
