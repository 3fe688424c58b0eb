import { ComingSoon } from '../../../shared/ComingSoon';

export default function CompanyProfilePage() {
  return <ComingSoon titleKey="nav.companyProfile" />;
}
