import { ComingSoon } from '../../../shared/ComingSoon';

export default function TellysalesKpiPage() {
  return <ComingSoon titleKey="nav.tellysalesKpi" />;
}
