import { isMenuItemAllowed } from '../../frame/menuAccess';
import { findMenuItem } from '../../frame/menuTree';
import { useAuthStore } from '../../frame/session';

/** The menu entries that the page links to. */
const MENU_KEYS = {
  confirm: 'CNF',
  orders: 'ORD',
  followUps: 'FUP',
  analytics: 'REPORTS.dashboard',
  dashboardBuilder: 'REPORTS.dashboard_builder',
  contacts: 'CNT',
} as const;

/** Whether the user may open an entry. True for all until the permissions are loaded. */
export function useEntryAccess() {
  const access = useAuthStore();
  const isOpen = (entry: keyof typeof MENU_KEYS) => {
    const item = findMenuItem(MENU_KEYS[entry]);
    return !access.gatesLoaded || (item !== null && isMenuItemAllowed(item, access));
  };
  return { isOpen, gatesLoaded: access.gatesLoaded };
}
