import { Divider, Stack } from '@mantine/core';
import { SideDrawer } from '../../../../common/office/SideDrawer';
import type { User } from '../../../api/administration/users';
import { useTranslation } from '../../../frame/useTranslation';
import { LimitsSection } from './LimitsSection';
import { PasswordSection } from './PasswordSection';
import { RolesSection } from './RolesSection';

/** Edits what a user may do in the open company. Needs a different `key` for each user. */
export function AccessDrawer({ user, onClose }: { user: User; onClose(): void }) {
  const { t } = useTranslation();
  return (
    <SideDrawer
      opened
      onClose={onClose}
      size={480}
      title={
        user.full_name
          ? t('session.accessDrawer.title', { full_name: user.full_name })
          : t('session.accessDrawer.titleFallback')
      }
    >
      <Stack gap="md">
        <RolesSection user={user} />
        <Divider />
        <PasswordSection userId={user.id} />
        <Divider />
        <LimitsSection userId={user.id} />
      </Stack>
    </SideDrawer>
  );
}
