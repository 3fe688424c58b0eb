export interface SidebarState {
  /** Hidden, a column of icons, or the full menu. */
  mode: 'hidden' | 'mini' | 'full';
  /** Stays open when the pointer leaves. */
  isPinned: boolean;
}

export type SidebarEvent = 'enter' | 'leave' | 'press' | 'hide' | 'show';

/** The next state of the menu on wide screens after an event. */
export function nextSidebar(state: SidebarState, event: SidebarEvent): SidebarState {
  if (event === 'hide') return { mode: 'hidden', isPinned: false };
  if (state.mode === 'hidden') return event === 'show' ? { mode: 'mini', isPinned: false } : state;
  if (event === 'press') return { ...state, isPinned: true };
  if (event === 'leave') return state.isPinned ? state : { ...state, mode: 'mini' };
  return { ...state, mode: 'full' };
}
