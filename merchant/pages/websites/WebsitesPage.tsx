import { ComingSoon } from '../../shared/ComingSoon';

export default function WebsitesPage() {
  return <ComingSoon titleKey="nav.websites" />;
}
