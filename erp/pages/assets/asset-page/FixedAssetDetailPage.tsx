import { ComingSoon } from '../../../shared/ComingSoon';

export default function FixedAssetDetailPage() {
  return <ComingSoon title="nav.fixedAssets" />;
}
