import { ComingSoon } from '../../../shared/ComingSoon';

export default function ReactivatePage() {
  return <ComingSoon title="auth.reactivate.title" />;
}
