import { ComingSoon } from '../../../shared/ComingSoon';

export default function FunctionControllerPage() {
  return <ComingSoon titleKey="functionController.title" />;
}
