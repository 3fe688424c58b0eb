import { ComingSoon } from '../../shared/ComingSoon';

export default function IndustryPage() {
  return <ComingSoon title="nav.industryTemplates" />;
}
