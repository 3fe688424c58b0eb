import { ComingSoon } from '../../../shared/ComingSoon';

export default function BundleFormPage() {
  return <ComingSoon titleKey="nav.bundleLibrary" />;
}
