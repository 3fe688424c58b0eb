import { ComingSoon } from '../../../shared/ComingSoon';

export default function ContactDetailPage() {
  return <ComingSoon titleKey="nav.contacts" />;
}
