import { createContext, type ReactNode, useContext, useState } from 'react';
import { createPortal } from 'react-dom';
import { useAuth } from '../../frame/AuthProvider';
import { initialsOf } from '../initials';
import { AccountMenu } from './AccountMenu';
import classes from './AccountPageFrame.module.css';
import { HeaderBar } from './HeaderBar';
import { PageOutlet } from './PageOutlet';
import { SideNav } from './SideNav';

const HeaderStartSlot = createContext<HTMLElement | null>(null);
const HeaderEndSlot = createContext<HTMLElement | null>(null);

interface AccountPageFrameProps {
  /** Source of the initials on the account menu's button. */
  initialsFrom?: 'name' | 'email';
}

/** Layout of all signed-in pages: header, account menu and side navigation. */
export function AccountPageFrame({ initialsFrom = 'name' }: AccountPageFrameProps) {
  const { email, suggestions, logout } = useAuth();
  const [headerStart, setHeaderStart] = useState<HTMLElement | null>(null);
  const [headerEnd, setHeaderEnd] = useState<HTMLElement | null>(null);
  const name = initialsFrom === 'name' ? suggestions?.full_name : null;
  const menu = (
    <>
      <div ref={setHeaderEnd} />
      <AccountMenu
        email={email}
        initials={initialsOf(name || email)}
        isPlatformStaff={suggestions?.is_platform_staff === true}
        onLogout={logout}
      />
    </>
  );
  return (
    <>
      <HeaderBar start={<div ref={setHeaderStart} />} end={menu} />
      <SideNav />
      <main className={classes.content}>
        <HeaderStartSlot value={headerStart}>
          <HeaderEndSlot value={headerEnd}>
            <PageOutlet />
          </HeaderEndSlot>
        </HeaderStartSlot>
      </main>
    </>
  );
}

/** Renders a page's own controls in the header, beside the logo. */
export function HeaderStart({ children }: { children: ReactNode }) {
  const slot = useContext(HeaderStartSlot);
  return slot && createPortal(children, slot);
}

/** Renders a page's own controls in the header, before the account menu. */
export function HeaderEnd({ children }: { children: ReactNode }) {
  const slot = useContext(HeaderEndSlot);
  return slot && createPortal(children, slot);
}
