import { useTexts } from '../../../frame/i18n';
import { ComingLater } from '../../../shared/ComingLater';
import { AccountPageFrame } from '../../../shared/layout/AccountPageFrame';

export default function BadgeSettingPage() {
  const t = useTexts();
  return (
    <AccountPageFrame>
      <ComingLater title={t('badgeSetting.title')} />
    </AccountPageFrame>
  );
}
