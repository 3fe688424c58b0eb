import { ComingSoon } from '../../../shared/ComingSoon';

export default function NewUpdatePage() {
  return <ComingSoon titleKey="newUpdate.title" />;
}
