import { Stack, Tabs } from '@mantine/core';
import IconShield from '@tabler/icons-react/icons/IconShield';
import IconUser from '@tabler/icons-react/icons/IconUser';
import IconUsers from '@tabler/icons-react/icons/IconUsers';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { ProfileForm } from '../../../shared/profile/ProfileForm';
import classes from './Roles.module.css';
import { RolesTab } from './RolesTab';
import { StaffSection } from './staff/StaffSection';

/** Staff with their roles, and the permissions of each role. */
export default function UsersAndRolesPage() {
  const { t } = useTranslation();
  const [tab, setTab] = useState<string | null>('users');
  const [role, setRole] = useState<string | null>(null);
  const icon = { size: 16, stroke: 1.6 };

  function openPermissions(code: string) {
    setRole(code);
    setTab('roles');
  }

  return (
    <Tabs
      className="crm-page"
      variant="pills"
      keepMounted={false}
      value={tab}
      onChange={setTab}
      classNames={{ list: classes.tabs, tab: classes.tab }}
    >
      <Stack>
        <PageHead title={t('nav.hrm')} note={t('hrm.pageSubtitle')}>
          <Tabs.List>
            <Tabs.Tab value="users" leftSection={<IconUsers {...icon} />}>
              {t('hrm.usersTitle')}
            </Tabs.Tab>
            <Tabs.Tab value="roles" leftSection={<IconShield {...icon} />}>
              {t('hrm.rolesTitle')}
            </Tabs.Tab>
            <Tabs.Tab value="profile" leftSection={<IconUser {...icon} />}>
              {t('shell.profile')}
            </Tabs.Tab>
          </Tabs.List>
        </PageHead>
        <Tabs.Panel value="users">
          <StaffSection onOpenPermissions={openPermissions} />
        </Tabs.Panel>
        {/* Stays mounted, so that its filters are kept when switching tabs. */}
        <Tabs.Panel value="roles" keepMounted>
          <RolesTab selected={role} onSelect={setRole} />
        </Tabs.Panel>
        <Tabs.Panel value="profile">
          <PageCard>
            <ProfileForm />
          </PageCard>
        </Tabs.Panel>
      </Stack>
    </Tabs>
  );
}
