import { Avatar, Button, Card, Drawer, NavLink, Stack, Text, UnstyledButton } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconActivity from '@tabler/icons-react/icons/IconActivity';
import IconLogout from '@tabler/icons-react/icons/IconLogout';
import IconUser from '@tabler/icons-react/icons/IconUser';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import { nameInitials } from '../../../common/office/values/names';
import { resolveMediaUrl } from '../../frame/client';
import { useAuthStore } from '../../frame/session';
import { useMe } from '../../shared/useMe';
import { LanguageSwitcher } from '../widgets/LanguageSwitcher';
import { PushOptInPanel } from '../widgets/PushOptInPanel';
import { ThemeSelect } from '../widgets/ThemeSelect';
import classes from './AccountDrawer.module.css';
import { useSignOut } from './useSignOut';

/** The user's avatar. It opens a drawer with their profile, personal settings and sign-out. */
export function AccountDrawer() {
  const { t } = useTranslation();
  const claims = useAuthStore((state) => state.claims);
  const { data: me } = useMe();
  const [opened, drawer] = useDisclosure();
  const isFullScreen = useScreenUpTo('uprightTablet');
  const signOut = useSignOut();
  if (!claims) return null;

  const name = me?.full_name || `u${me?.user_id ?? claims.user_id}`;
  return (
    <>
      <UnstyledButton
        className={classes.avatar}
        aria-label={t('shell.myAccount')}
        aria-haspopup="dialog"
        onClick={drawer.open}
        data-testid="user-profile-avatar"
      >
        <Avatar src={resolveMediaUrl(me?.avatar_url)} alt="" size={32} color="brand">
          {nameInitials(name) || <IconUser size={18} stroke={1.6} />}
        </Avatar>
      </UnstyledButton>
      <Drawer
        opened={opened}
        onClose={drawer.close}
        position="right"
        size={isFullScreen ? '100%' : 380}
        padding="lg"
        classNames={{ body: classes.body, content: classes.content }}
        title={
          <>
            <Text fw={600} size="lg">
              {t('shell.myAccount')}
            </Text>
            <Text c="dimmed" size="sm" data-testid="user-profile-label">
              <bdi>{name}</bdi> · {me?.role ?? claims.role}
            </Text>
          </>
        }
        attributes={{ content: { 'data-testid': 'user-profile-drawer' } }}
      >
        <Stack data-testid="user-profile-menu">
          <div className={classes.links}>
            <NavLink
              component={Link}
              to="/account/profile"
              label={t('shell.profile')}
              leftSection={<IconUser size={20} stroke={1.6} />}
              onClick={drawer.close}
            />
            <NavLink
              component={Link}
              to="/account/activities"
              label={t('myActivities.title')}
              leftSection={<IconActivity size={20} stroke={1.6} />}
              onClick={drawer.close}
              data-testid="user-my-activities"
            />
          </div>
          <Panel title={t('shell.theme')}>
            <ThemeSelect />
          </Panel>
          <Panel title={t('shell.language')}>
            <LanguageSwitcher />
          </Panel>
          <PushOptInPanel />
        </Stack>
        <Button
          variant="light"
          color="orange"
          leftSection={<IconLogout size={18} stroke={1.6} />}
          onClick={signOut}
          data-testid="user-logout"
        >
          {t('nav.logout')}
        </Button>
      </Drawer>
    </>
  );
}

const Panel = ({ title, children }: { title: string; children: ReactNode }) => (
  <Card padding="md">
    <Text fw={600} mb="xs">
      {title}
    </Text>
    {children}
  </Card>
);
