import { ComingSoon } from '../../shared/ComingSoon';

export default function UpsellStatusPage() {
  return <ComingSoon titleKey="nav.upsellStatus" />;
}
