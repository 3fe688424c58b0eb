import { isMenuItemAllowed } from '../../frame/menuAccess';
import { findMenuItem } from '../../frame/menuTree';
import { useAuthStore } from '../../frame/session';

/** The areas that the page leads to. */
const MENU_KEYS = {
  confirm: 'CNF',
  orders: 'ORD',
  followUps: 'FUP',
  analytics: 'REPORTS.dashboard',
  dashboardBuilder: 'REPORTS.dashboard_builder',
  contacts: 'CNT',
} as const;

/** Which of them the person may open; all, until that is known. */
export function useOpenEntries() {
  const access = useAuthStore();
  const isOpen = (entry: keyof typeof MENU_KEYS) => {
    const item = findMenuItem(MENU_KEYS[entry]);
    return !access.gatesLoaded || (item !== null && isMenuItemAllowed(item, access));
  };
  return { isOpen, gatesLoaded: access.gatesLoaded };
}
