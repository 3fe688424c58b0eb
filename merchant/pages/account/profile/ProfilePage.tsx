import { PageCard } from '../../../../common/office/PageCard';
import { ProfileForm } from '../../../shared/profile/ProfileForm';

export default function ProfilePage() {
  return (
    <div className="crm-page" data-testid="profile-page">
      <PageCard>
        <ProfileForm titleOrder={1} />
      </PageCard>
    </div>
  );
}
