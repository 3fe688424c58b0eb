import { useTexts } from '../../frame/i18n';
import { ComingLater } from '../../shared/ComingLater';
import { AuthPageLayout } from '../../shared/layout/AuthPageLayout';

export default function SupportPage() {
  const t = useTexts();
  return (
    <AuthPageLayout>
      <ComingLater title={t('common.support')} />
    </AuthPageLayout>
  );
}
