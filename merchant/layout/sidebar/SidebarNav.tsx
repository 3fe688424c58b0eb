/*
 * Builds the menu entries from the user's access, menu positions and help links, and hands them to
 * the icon column or the full menu, depending on the view. The head is rendered in every view,
 * since its button is what remains of a hidden sidebar.
 */
import { useAuthStore } from '../../frame/session';
import { useHelpLinkOverrides } from '../../shared/useHelpLinkOverrides';
import { FullMenu } from './FullMenu';
import { MiniMenu } from './MiniMenu';
import { SidebarHead } from './SidebarHead';
import classes from './SidebarNav.module.css';
import { sidebarMenu } from './sidebarMenu';
import type { SidebarView } from './sidebarState';

interface SidebarNavProps {
  view: SidebarView;
  onExpand?(): void;
  onCollapse(): void;
  /** Called when a link was clicked. */
  onNavigate(): void;
  /** Called when a menu or dialog of the sidebar opens or closes. */
  onHold?(held: boolean): void;
}

export function SidebarNav({ view, onExpand, onCollapse, onNavigate, onHold }: SidebarNavProps) {
  const access = useAuthStore();
  const helpLinks = useHelpLinkOverrides();
  // Until the gates have loaded the list is empty, so that no entry appears before it is known
  // whether the user may see it.
  const entries = access.gatesLoaded
    ? sidebarMenu(access, { positions: access.menuPositions, helpLinks })
    : [];

  return (
    <div className={classes.root} data-view={view} data-testid="app-sidebar">
      <SidebarHead view={view} onExpand={onExpand} onCollapse={onCollapse} onHold={onHold} />
      {view === 'mini' && <MiniMenu entries={entries} onExpand={onExpand} onNavigate={onNavigate} />}
      {view === 'full' && <FullMenu entries={entries} onNavigate={onNavigate} />}
    </div>
  );
}
