import { ComingSoon } from '../../../shared/ComingSoon';

export default function ContactSubStatusesPage() {
  return <ComingSoon titleKey="nav.contactSubStatuses" />;
}
