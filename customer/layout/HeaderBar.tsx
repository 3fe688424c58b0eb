/*
 * Draws the bar above each page with the menu button, the page title, the bell, the theme switch
 * and the account menu. The title comes from the router's location, whereas the unread count and
 * the drawer's toggle come from the parent, which shares them with the sidebar.
 */
import { ActionIcon } from '@mantine/core';
import IconBell from '@tabler/icons-react/icons/IconBell';
import IconMenu2 from '@tabler/icons-react/icons/IconMenu2';
import { Link, useLocation } from 'react-router';
import { ThemeToggle } from '../shared/ThemeToggle';
import { AccountMenu } from './AccountMenu';
import { BrandBlock } from './BrandBlock';
import { CountBadge } from './CountBadge';
import classes from './HeaderBar.module.css';
import { pageTitleForPath } from './navigation';

interface HeaderBarProps {
  onToggleDrawer(): void;
  /**
   * CountBadge shows nothing for 0 and caps the number at 9 here, so 12 unread notifications
   * appear as "9+".
   */
  unread: number;
}

export function HeaderBar({ onToggleDrawer, unread }: HeaderBarProps) {
  const { pathname } = useLocation();
  return (
    <header className={classes.mask}>
      <div className={classes.bar}>
        <div className={classes.phoneStart}>
          <ActionIcon aria-label="Open navigation" onClick={onToggleDrawer}>
            <IconMenu2 size={20} stroke={1.6} />
          </ActionIcon>
          <BrandBlock />
        </div>
        <div className={classes.title}>{pageTitleForPath(pathname)}</div>
        <ActionIcon component={Link} to="/notifications" aria-label="Notifications" pos="relative">
          <IconBell size={20} stroke={1.6} />
          <CountBadge count={unread} max={9} corner />
        </ActionIcon>
        <ThemeToggle />
        <AccountMenu />
      </div>
    </header>
  );
}
