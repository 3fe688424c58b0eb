import { ComingSoon } from '../../../shared/ComingSoon';

export default function TellysalesPage() {
  return <ComingSoon titleKey="nav.tellysales" />;
}
