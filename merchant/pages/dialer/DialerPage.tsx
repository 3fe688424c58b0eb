import { ComingSoon } from '../../shared/ComingSoon';

export default function DialerPage() {
  return <ComingSoon titleKey="nav.dialer" />;
}
