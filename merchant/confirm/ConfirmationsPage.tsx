import { ComingSoon } from '../shared/ComingSoon';

export default function ConfirmationsPage() {
  return <ComingSoon titleKey="nav.confirm" />;
}
