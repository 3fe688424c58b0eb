import { Drawer } from '@mantine/core';
import { type FocusEvent, type KeyboardEvent, type PointerEvent, useEffect, useReducer } from 'react';
import { useTranslation } from 'react-i18next';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import classes from './Sidebar.module.css';
import { SidebarNav } from './SidebarNav';
import { HIDDEN_SIDEBAR, nextSidebar } from './sidebarState';

const HIDE_AFTER = 5000;

interface SidebarProps {
  mobileOpened: boolean;
  onMobileClose(): void;
}

/** The main menu: a drawer on narrow screens, otherwise a panel that slides out at the edge of the page. */
export function Sidebar(props: SidebarProps) {
  const narrow = useScreenUpTo('touch');
  return narrow ? <SidebarDrawer {...props} /> : <SidebarPanel onMobileClose={props.onMobileClose} />;
}

function SidebarDrawer({ mobileOpened, onMobileClose }: SidebarProps) {
  const { t } = useTranslation();
  return (
    <Drawer.Root opened={mobileOpened} onClose={onMobileClose} size={256}>
      <Drawer.Overlay />
      <Drawer.Content aria-label={t('app.name')} data-purpose="sidebar-nav">
        <SidebarNav view="full" onCollapse={onMobileClose} onNavigate={onMobileClose} />
      </Drawer.Content>
    </Drawer.Root>
  );
}

function SidebarPanel({ onMobileClose }: Pick<SidebarProps, 'onMobileClose'>) {
  const [state, send] = useReducer(nextSidebar, HIDDEN_SIDEBAR);
  const { view, hides } = state;

  // Closes the drawer, which would otherwise open again when the window gets narrow.
  useEffect(onMobileClose, [onMobileClose]);

  useEffect(() => {
    if (!state.hides) return;
    const timer = setTimeout(() => send('dismiss'), HIDE_AFTER);
    return () => clearTimeout(timer);
  }, [state]);

  const stay = () => {
    if (hides || view === 'hidden') send('enter');
  };
  // On touch screens every tap ends with `pointerleave`.
  const pointerLeft = (event: PointerEvent) => event.pointerType !== 'touch' && send('leave');
  const focused = (event: FocusEvent) => event.target.matches(':focus-visible') && stay();
  const blurred = ({ currentTarget, relatedTarget }: FocusEvent) => {
    if (relatedTarget && !currentTarget.contains(relatedTarget)) send('leave');
  };

  // The sidebar's menus and dialogs are rendered elsewhere in the page, and handle Escape themselves.
  const escaped = ({ key, currentTarget, target }: KeyboardEvent) => {
    if (key === 'Escape' && currentTarget.contains(target as Node)) send('dismiss');
  };

  return (
    <div className={classes.place} data-view={view}>
      {view === 'full' && (
        <button
          type="button"
          tabIndex={-1}
          aria-hidden
          className={classes.outside}
          onClick={() => send('collapse')}
        />
      )}
      <nav
        className={classes.panel}
        data-view={view}
        data-purpose="sidebar-nav"
        onPointerMove={stay}
        onPointerLeave={pointerLeft}
        onFocus={focused}
        onBlur={blurred}
        onKeyDown={escaped}
      >
        <SidebarNav
          view={view}
          onExpand={() => send('expand')}
          onCollapse={() => send('collapse')}
          onNavigate={() => send('navigate')}
          onHold={(held) => send(held ? 'hold' : 'release')}
        />
      </nav>
    </div>
  );
}
