import { ComingSoon } from '../../../shared/ComingSoon';

export default function StoreImportErrorsPage() {
  return <ComingSoon titleKey="nav.settingsImportErrors" />;
}
