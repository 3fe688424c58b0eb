/*
 * Shows the navigation in one of two frames, chosen by screen width. The drawer is opened and
 * closed by the parent, while the panel keeps its own state in the `nextSidebar` reducer. Pointer,
 * focus and key events on the panel, and callbacks from `SidebarNav`, become named actions for
 * that reducer, and a timer dismisses the panel when the state says that it hides.
 */
import { Drawer } from '@mantine/core';
import { type FocusEvent, type KeyboardEvent, type PointerEvent, useEffect, useReducer } from 'react';
import { useTranslation } from 'react-i18next';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import classes from './Sidebar.module.css';
import { SidebarNav } from './SidebarNav';
import { HIDDEN_SIDEBAR, nextSidebar } from './sidebarState';

const HIDE_AFTER_MS = 5000;

interface SidebarProps {
  mobileOpened: boolean;
  onMobileClose(): void;
}

/** The main menu: a drawer on narrow screens, otherwise a panel that slides out at the edge of the page. */
export function Sidebar(props: SidebarProps) {
  const isNarrow = useScreenUpTo('touch');
  return isNarrow ? <SidebarDrawer {...props} /> : <SidebarPanel onMobileClose={props.onMobileClose} />;
}

/**
 * Always shows the full view, so it passes neither `onExpand` nor `onHold`. Collapsing and
 * following a link both close the drawer.
 */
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

  // Depends on the whole state object rather than on `hides`, so a new state object restarts the
  // five seconds, and one that doesn't hide cancels them.
  useEffect(() => {
    if (!state.hides) return;
    const timer = setTimeout(() => send('dismiss'), HIDE_AFTER_MS);
    return () => clearTimeout(timer);
  }, [state]);

  // Runs on every pointer move, so it sends an action only if the panel is hidden or about to
  // hide.
  const keepOpen = () => {
    if (hides || view === 'hidden') send('enter');
  };
  // On touch screens every tap ends with `pointerleave`.
  const handlePointerLeave = (event: PointerEvent) => event.pointerType !== 'touch' && send('leave');
  // A mouse click on a button usually focuses it without `:focus-visible`, so this mainly reacts
  // to the keyboard.
  const handleFocus = (event: FocusEvent) => event.target.matches(':focus-visible') && keepOpen();
  // Focus that moves within the panel isn't leaving. `relatedTarget` is null when nothing else on
  // the page gets the focus, for example when the user switches windows, and the panel then stays.
  const handleBlur = ({ currentTarget, relatedTarget }: FocusEvent) => {
    if (relatedTarget && !currentTarget.contains(relatedTarget)) send('leave');
  };

  // The sidebar's menus and dialogs are rendered elsewhere in the page, and handle Escape themselves.
  const handleEscape = ({ key, currentTarget, target }: KeyboardEvent) => {
    // React passes events from portals to their React ancestors, so they arrive here although
    // their target is outside the `nav` in the DOM.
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
        onPointerMove={keepOpen}
        onPointerLeave={handlePointerLeave}
        onFocus={handleFocus}
        onBlur={handleBlur}
        onKeyDown={handleEscape}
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
