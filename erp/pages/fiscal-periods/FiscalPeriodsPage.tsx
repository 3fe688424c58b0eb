import { ComingSoon } from '../../shared/ComingSoon';

export default function FiscalPeriodsPage() {
  return <ComingSoon title="nav.fiscalPeriods" />;
}
