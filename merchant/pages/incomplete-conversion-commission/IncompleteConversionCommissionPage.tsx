import { ComingSoon } from '../../shared/ComingSoon';

export default function IncompleteConversionCommissionPage() {
  return <ComingSoon titleKey="nav.incompleteConversionCommission" />;
}
