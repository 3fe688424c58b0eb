/** `hidden` leaves a thin strip at the edge, `mini` shows icons, `full` everything. */
export type SidebarView = 'hidden' | 'mini' | 'full';

interface SidebarState {
  view: SidebarView;
  /** Whether it hides by itself after a while. */
  hides: boolean;
  /** Whether a menu or dialog of its own is open, which would close with it. */
  held: boolean;
}

export type SidebarEvent =
  | 'enter'
  | 'leave'
  | 'expand'
  | 'collapse'
  /** A link was followed. */
  | 'navigate'
  /** Nobody came back in time, or the person is done with it. */
  | 'dismiss'
  | 'hold'
  | 'release';

export const HIDDEN_SIDEBAR: SidebarState = { view: 'hidden', hides: false, held: false };

/** What the sidebar does next on a wide screen. Each event also ends the waiting that an earlier one began. */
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
