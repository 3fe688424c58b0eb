import { ActionIcon, Button } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconSpeakerphone from '@tabler/icons-react/icons/IconSpeakerphone';
import { Link, useLocation, useNavigate } from 'react-router';
import { AnnouncementsBell } from '../../../common/notices/AnnouncementsBell';
import { useAnnouncements } from '../../../common/notices/useAnnouncements';
import { useTranslation } from '../../frame/useTranslation';
import { SettingsDrawer } from '../account/SettingsDrawer';
import { useBackButton } from './backButton';
import { ThemeToggle } from './ThemeToggle';
import classes from './TopBar.module.css';

export function TopBar() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const { items, failed } = useAnnouncements();
  return (
    <header className={classes.bar}>
      {useBackButton() && (
        <ActionIcon aria-label={t('common.actions.back')} onClick={() => navigate(-1)}>
          <IconArrowLeft size={18} stroke={1.6} className="erp-arrow" />
        </ActionIcon>
      )}
      <Button
        component={Link}
        to="/entries/new"
        // Less prominent on other pages, which have a main action of their own.
        variant={pathname === '/' ? 'filled' : 'light'}
        color="brand"
        leftSection={<IconPlus size={16} stroke={1.6} />}
      >
        {t('nav.newEntry')}
      </Button>
      <span className={classes.space} />
      <AnnouncementsBell
        items={items}
        icon={IconSpeakerphone}
        failure={failed ? t('common.failedToLoad') : undefined}
      />
      <ThemeToggle />
      <SettingsDrawer />
    </header>
  );
}
