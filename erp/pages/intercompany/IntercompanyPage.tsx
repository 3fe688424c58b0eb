import { ComingSoon } from '../../shared/ComingSoon';

export default function IntercompanyPage() {
  return <ComingSoon title="nav.intercompany" />;
}
