import { ComingSoon } from '../../../shared/ComingSoon';

export default function FixedAssetsPage() {
  return <ComingSoon title="nav.fixedAssets" />;
}
