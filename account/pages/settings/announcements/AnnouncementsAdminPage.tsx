import { ComingLater } from '../../../shared/ComingLater';
import { AccountPageFrame } from '../../../shared/layout/AccountPageFrame';

export default function AnnouncementsAdminPage() {
  return (
    <AccountPageFrame>
      <ComingLater title="Announcements" />
    </AccountPageFrame>
  );
}
