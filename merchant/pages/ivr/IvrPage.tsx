import { ComingSoon } from '../../shared/ComingSoon';

export default function IvrPage() {
  return <ComingSoon titleKey="nav.ivr" />;
}
