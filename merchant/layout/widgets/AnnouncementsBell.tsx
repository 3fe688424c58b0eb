import IconSpeakerphone from '@tabler/icons-react/icons/IconSpeakerphone';
import { useTranslation } from 'react-i18next';
import { AnnouncementsBell as PlatformBell } from '../../../common/notices/AnnouncementsBell';
import { useAnnouncements } from '../../../common/notices/useAnnouncements';

export function AnnouncementsBell({ compact = false }: { compact?: boolean }) {
  const { t } = useTranslation();
  const { items, failed } = useAnnouncements();
  return (
    <PlatformBell
      items={items}
      icon={IconSpeakerphone}
      compact={compact}
      testId="header-announcements"
      failure={failed ? t('common.error') : undefined}
    />
  );
}
