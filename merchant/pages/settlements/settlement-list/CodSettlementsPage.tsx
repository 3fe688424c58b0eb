import { ComingSoon } from '../../../shared/ComingSoon';

export default function CodSettlementsPage() {
  return <ComingSoon titleKey="nav.settlements" />;
}
