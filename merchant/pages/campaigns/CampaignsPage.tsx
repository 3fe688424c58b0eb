import { ComingSoon } from '../../shared/ComingSoon';

export default function CampaignsPage() {
  return <ComingSoon titleKey="nav.campaigns" />;
}
