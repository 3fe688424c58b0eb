import { AnnouncementBanner as PlatformBanner } from '../../../common/notices/AnnouncementBanner';
import { useAnnouncements } from '../../../common/notices/useAnnouncements';

export function AnnouncementBanner() {
  return <PlatformBanner items={useAnnouncements().items} testId="announcement-banner" />;
}
