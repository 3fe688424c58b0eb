import { ComingSoon } from '../../../shared/ComingSoon';

export default function EntriesPage() {
  return <ComingSoon title="nav.entryList" />;
}
