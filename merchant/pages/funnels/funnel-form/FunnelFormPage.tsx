import { ComingSoon } from '../../../shared/ComingSoon';

export default function FunnelFormPage() {
  return <ComingSoon titleKey="nav.funnels" />;
}
