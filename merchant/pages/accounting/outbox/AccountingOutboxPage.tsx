import { ComingSoon } from '../../../shared/ComingSoon';

export default function AccountingOutboxPage() {
  return <ComingSoon titleKey="nav.accountingOverview" />;
}
