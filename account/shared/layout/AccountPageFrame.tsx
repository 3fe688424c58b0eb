import type { ReactNode } from 'react';
import { useAuth } from '../../frame/AuthProvider';
import { initialsOf } from '../initials';
import { AccountMenu } from './AccountMenu';
import classes from './AccountPageFrame.module.css';
import { HeaderBar } from './HeaderBar';
import { SideNav } from './SideNav';

interface AccountPageFrameProps {
  /** The page's own controls beside the logo. */
  headerStart?: ReactNode;
  /** Text of the account menu's button, where a page has a rule of its own for it. */
  initials?: string;
  children: ReactNode;
}

/** What surrounds every signed-in page: header, account menu and side navigation. */
export function AccountPageFrame({ headerStart, initials, children }: AccountPageFrameProps) {
  const { email, suggestions, logout } = useAuth();
  const menu = (
    <AccountMenu
      email={email}
      initials={initials ?? initialsOf(suggestions?.full_name || email)}
      isPlatformStaff={suggestions?.is_platform_staff === true}
      // A login that could not be ended goes on; the menu is there to try again.
      onLogout={() => void logout().catch(() => undefined)}
    />
  );
  return (
    <>
      <HeaderBar start={headerStart} end={menu} />
      <SideNav />
      <main className={classes.content}>{children}</main>
    </>
  );
}
