import { ComingSoon } from '../../shared/ComingSoon';

export default function FxRevaluationPage() {
  return <ComingSoon title="nav.fxRevaluations" />;
}
