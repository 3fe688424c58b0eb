import { ComingSoon } from '../../../shared/ComingSoon';

export default function BundlesPage() {
  return <ComingSoon titleKey="nav.bundleLibrary" />;
}
