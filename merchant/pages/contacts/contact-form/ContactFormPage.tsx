import { ComingSoon } from '../../../shared/ComingSoon';

export default function ContactFormPage() {
  return <ComingSoon titleKey="nav.contacts" />;
}
