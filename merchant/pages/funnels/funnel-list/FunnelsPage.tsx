import { ComingSoon } from '../../../shared/ComingSoon';

export default function FunnelsPage() {
  return <ComingSoon titleKey="nav.funnels" />;
}
