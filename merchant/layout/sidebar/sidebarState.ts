/** `hidden` leaves a thin strip at the edge, `mini` shows icons, `full` everything. */
export type SidebarView = 'hidden' | 'mini' | 'full';

interface SidebarState {
  view: SidebarView;
  /** Whether it hides after a timeout. */
  hides: boolean;
  /** Whether one of its menus or dialogs is open, which would close with the sidebar. */
  held: boolean;
}

export type SidebarEvent =
  | 'enter'
  | 'leave'
  | 'expand'
  | 'collapse'
  /** A link was clicked. */
  | 'navigate'
  /** The timeout has run out, or Escape was pressed. */
  | 'dismiss'
  | 'hold'
  | 'release';

export const HIDDEN_SIDEBAR: SidebarState = { view: 'hidden', hides: false, held: false };

/** The sidebar's reducer on wide screens. Each new state also cancels the timeout of the previous one. */
export function nextSidebar(state: SidebarState, event: SidebarEvent): SidebarState {
  const { view, held } = state;
  switch (event) {
    case 'enter':
      return { view: view === 'hidden' ? 'mini' : view, hides: false, held };
    case 'leave':
      if (held || view === 'hidden') return state;
      return { view: 'mini', hides: true, held };
    case 'expand':
      return { view: 'full', hides: false, held };
    case 'collapse':
      return { view: 'mini', hides: true, held: false };
    case 'hold':
      return { view, hides: false, held: true };
    case 'release':
      return { view, hides: true, held: false };
    case 'navigate':
    case 'dismiss':
      return HIDDEN_SIDEBAR;
  }
}
