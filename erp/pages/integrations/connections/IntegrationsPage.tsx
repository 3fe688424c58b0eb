import { ComingSoon } from '../../../shared/ComingSoon';

export default function IntegrationsPage() {
  return <ComingSoon title="nav.integrations" />;
}
