import { ComingSoon } from '../../../shared/ComingSoon';

export default function InboxAdvancedPage() {
  return <ComingSoon titleKey="nav.inboxAdvanced" />;
}
