import { ComingSoon } from '../../../../shared/ComingSoon';

export default function PrintTemplateCustomizePage() {
  return <ComingSoon titleKey="nav.settingsPrintTemplates" />;
}
