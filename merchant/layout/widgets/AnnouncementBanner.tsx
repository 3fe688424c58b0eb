import { AnnouncementBanner as PlatformBanner } from '../../../common/AnnouncementBanner';
import { useAnnouncements } from '../../../common/useAnnouncements';

export function AnnouncementBanner() {
  return <PlatformBanner items={useAnnouncements().items} testId="announcement-banner" />;
}
