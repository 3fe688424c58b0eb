import { ComingSoon } from '../../../shared/ComingSoon';

export default function ContactsPage() {
  return <ComingSoon titleKey="nav.contacts" />;
}
