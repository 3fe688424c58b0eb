import { ComingSoon } from '../../../shared/ComingSoon';

export default function CustomFieldsPage() {
  return <ComingSoon titleKey="nav.customFields" />;
}
