import { ComingSoon } from '../../shared/ComingSoon';

export default function ChartOfAccountsPage() {
  return <ComingSoon title="nav.chartOfAccounts" />;
}
