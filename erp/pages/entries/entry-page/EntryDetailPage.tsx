import { ComingSoon } from '../../../shared/ComingSoon';

export default function EntryDetailPage() {
  return <ComingSoon title="nav.entryList" />;
}
