import { ComingSoon } from '../../shared/ComingSoon';

export default function MessagesPage() {
  return <ComingSoon titleKey="nav.messages" />;
}
