import { ComingSoon } from '../../../../shared/ComingSoon';

export default function PrintTemplateDesignerPage() {
  return <ComingSoon titleKey="nav.settingsPrintTemplates" />;
}
