import IconBell from '@tabler/icons-react/icons/IconBell';
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import { AnnouncementsBell } from '../../../common/notices/AnnouncementsBell';
import { brandingFileUrl } from '../../frame/client';
import { useTexts } from '../../frame/i18n';
import { useAnnouncementList } from '../useAnnouncementList';
import classes from './HeaderBar.module.css';
import { LanguageSwitcher } from './LanguageSwitcher';
import { ThemeToggle } from './ThemeToggle';

interface HeaderBarProps {
  start?: ReactNode;
  /** The signed-in account's controls. The bell is shown with them, the language menu without them. */
  end?: ReactNode;
}

export function HeaderBar({ start, end }: HeaderBarProps) {
  return (
    <header className={classes.bar}>
      <Link to="/" className={classes.brand} aria-label="Brimvale">
        <img src={brandingFileUrl('logo')} alt="" className={classes.logo} />
        <span className={classes.name}>Brimvale</span>
      </Link>
      {start}
      <div className={classes.controls}>
        {end && <Bell />}
        <ThemeToggle />
        {end ?? <LanguageSwitcher />}
      </div>
    </header>
  );
}

function Bell() {
  const t = useTexts();
  const { items, failed } = useAnnouncementList();
  return (
    <AnnouncementsBell
      items={items}
      icon={IconBell}
      failure={failed ? t('common.somethingWentWrong') : undefined}
    />
  );
}
