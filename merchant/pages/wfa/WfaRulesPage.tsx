import { ComingSoon } from '../../shared/ComingSoon';

export default function WfaRulesPage() {
  return <ComingSoon titleKey="nav.wfa" />;
}
