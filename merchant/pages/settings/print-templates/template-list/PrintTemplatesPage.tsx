import { ComingSoon } from '../../../../shared/ComingSoon';

export default function PrintTemplatesPage() {
  return <ComingSoon titleKey="nav.settingsPrintTemplates" />;
}
