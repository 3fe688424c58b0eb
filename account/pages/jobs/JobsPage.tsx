import { useTexts } from '../../frame/i18n';
import { ComingLater } from '../../shared/ComingLater';

export default function JobsPage() {
  const t = useTexts();
  return <ComingLater title={t('jobs.title')} />;
}
