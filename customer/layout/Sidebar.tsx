/*
 * Draws the main navigation, as a column that can be collapsed to icons or as a drawer over the
 * page with a backdrop. The gates store decides which links appear, and the parent supplies the
 * width, the drawer and the unread count. Following a link closes the drawer, as do the backdrop
 * and the close button.
 */
import { ActionIcon, Badge, Button, Tooltip } from '@mantine/core';
import IconLayoutSidebarLeftCollapse from '@tabler/icons-react/icons/IconLayoutSidebarLeftCollapse';
import IconLayoutSidebarLeftExpand from '@tabler/icons-react/icons/IconLayoutSidebarLeftExpand';
import IconLogout from '@tabler/icons-react/icons/IconLogout';
import IconX from '@tabler/icons-react/icons/IconX';
import { NavLink } from 'react-router';
import { logOut } from '../frame/session';
import { BrandMark } from '../shared/BrandMark';
import { useMe } from '../shared/useMe';
import { BrandBlock } from './BrandBlock';
import { CountBadge } from './CountBadge';
import { isFunctionClosed, useFunctionGatesStore } from './functionGates';
import { NAV_ITEMS, type NavItem } from './navigation';
import classes from './Sidebar.module.css';
import type { useDrawer } from './useDrawer';

interface SidebarProps {
  /** Shows icons only. */
  narrow: boolean;
  onToggleNarrow(): void;
  /**
   * The same object whose toggle the header's menu button calls; its panel ref has to stay on the
   * aside element.
   */
  drawer: ReturnType<typeof useDrawer>;
  unread: number;
}

export function Sidebar({ narrow, onToggleNarrow, drawer, unread }: SidebarProps) {
  const gates = useFunctionGatesStore();

  // Builds one menu entry. In the narrow form the visible title is dropped, so the tooltip shows
  // it and aria-label keeps the link's name for screen readers.
  const link = (item: NavItem) => {
    // Renamed to Icon because JSX takes a lowercase tag for an HTML element.
    const { path, title, icon: Icon, gate } = item;
    // Only this entry carries the unread count: 120 appears as "99+" in the wide form and as "9+"
    // at the icon's corner in the narrow one.
    const isNotifications = path === '/notifications';
    // Marks the entry with a badge, but only in the wide form, and on Notifications only while
    // nothing is unread, so that the count and the badge never stand side by side.
    const founderOnly = gates.getFunctionStatus(gate) === 'founder_only';
    return (
      <Tooltip key={path} label={title} position="right" disabled={!narrow}>
        <NavLink
          to={path}
          end={path === '/'}
          // Replaces the history entry that the open drawer has added.
          replace={drawer.opened}
          className={classes.link}
          aria-label={narrow ? title : undefined}
          onClick={drawer.close}
        >
          <Icon size={20} stroke={1.6} className={classes.icon} />
          {!narrow && <span className={classes.title}>{title}</span>}
          {isNotifications && <CountBadge count={unread} max={narrow ? 9 : 99} corner={narrow} />}
          {!narrow && founderOnly && !(isNotifications && unread > 0) && <Badge color="brimViolet">FC</Badge>}
        </NavLink>
      </Tooltip>
    );
  };

  // The data attributes get undefined instead of false, since React would write false out as text
  // and the attribute would still be present.
  return (
    <>
      {drawer.opened && <div className={classes.backdrop} onClick={drawer.close} aria-hidden />}
      <aside
        ref={drawer.panel}
        tabIndex={-1}
        className={classes.sidebar}
        data-narrow={narrow || undefined}
        data-opened={drawer.opened || undefined}
      >
        <div className={classes.top}>
          {narrow ? <BrandMark /> : <BrandBlock />}
          <Tooltip label={narrow ? 'Expand sidebar' : 'Collapse sidebar'} position="right">
            <ActionIcon
              visibleFrom="sm"
              aria-label={narrow ? 'Expand sidebar' : 'Collapse sidebar'}
              onClick={onToggleNarrow}
            >
              {narrow ? (
                <IconLayoutSidebarLeftExpand size={18} stroke={1.6} />
              ) : (
                <IconLayoutSidebarLeftCollapse size={18} stroke={1.6} />
              )}
            </ActionIcon>
          </Tooltip>
          <ActionIcon hiddenFrom="sm" aria-label="Close navigation" onClick={drawer.close}>
            <IconX size={20} stroke={1.6} />
          </ActionIcon>
        </div>
        <nav aria-label="Main" className={classes.links}>
          {NAV_ITEMS.filter(({ gate }) => !isFunctionClosed(gates, gate)).map(link)}
        </nav>
        {narrow ? (
          <Tooltip label="Log out" position="right">
            <ActionIcon color="red" aria-label="Log out" onClick={logOut}>
              <IconLogout size={20} stroke={1.6} />
            </ActionIcon>
          </Tooltip>
        ) : (
          <>
            <WhoIsSignedIn />
            <Button
              variant="subtle"
              color="red"
              justify="start"
              px="sm"
              leftSection={<IconLogout size={18} stroke={1.6} />}
              onClick={logOut}
            >
              Log out
            </Button>
          </>
        )}
      </aside>
    </>
  );
}

/**
 * Shows nothing until the profile has a phone, even if an email is there; with both, the email is
 * preferred.
 */
function WhoIsSignedIn() {
  const { data: me } = useMe();
  return me?.phone ? <div className={classes.person}>{me.email || me.phone}</div> : null;
}
