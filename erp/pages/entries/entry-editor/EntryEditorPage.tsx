import { ComingSoon } from '../../../shared/ComingSoon';

export default function EntryEditorPage() {
  return <ComingSoon title="nav.newEntry" />;
}
