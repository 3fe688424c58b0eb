import { ComingSoon } from '../../../shared/ComingSoon';

export default function BundlePerformancePage() {
  return <ComingSoon titleKey="nav.bundlePerformance" />;
}
