import { Card } from '@mantine/core';
import { ProfileForm } from '../../../shared/profile/ProfileForm';

export default function ProfilePage() {
  return (
    <Card className="crm-page" data-testid="profile-page">
      <ProfileForm titleOrder={1} />
    </Card>
  );
}
