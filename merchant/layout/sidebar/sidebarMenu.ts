import { externalHref } from '../../../common/addresses/links';
import { isMenuItemAllowed, isMenuItemShown, type MenuAccess } from '../../frame/menuAccess';
import { MENU_CATALOG, type MenuItem } from '../../frame/menuCatalog';
import { sortMenuByPosition } from '../../frame/menuTree';

interface MenuChoices {
  positions: Readonly<Record<string, number>>;
  /** URLs that replace the documentation's, by the menu key of the help entry. */
  helpLinks: Readonly<Record<string, string>>;
}

/**
 * The menu for the signed-in user. Entries that are only included for their descendants come as not enabled: they
 * aren't rendered, but the search finds their descendants.
 */
export function sidebarMenu(access: MenuAccess, { positions, helpLinks }: MenuChoices): MenuItem[] {
  const shown = (items: readonly MenuItem[]) => items.filter((item) => isMenuItemShown(item, access));
  const complete = (item: MenuItem): MenuItem => ({
    ...item,
    enabled: item.enabled && isMenuItemAllowed(item, access),
    ...(item.submenus && { submenus: shown(item.submenus).map(complete) }),
    ...(item.externalUrl && { externalUrl: externalHref(helpLinks[item.menuKey]) ?? item.externalUrl }),
  });
  // The application's settings have their own link at the bottom of the sidebar.
  const entries = MENU_CATALOG.filter(({ menuKey }) => menuKey !== 'BRIMVALE_SETTINGS');
  return sortMenuByPosition(shown(entries), positions).map(complete);
}

export const isMenuItemRendered = ({ enabled, path, submenus }: MenuItem) =>
  enabled && (path !== undefined || submenus?.length !== 0);

interface MenuMatch {
  item: MenuItem;
  /** The labels of all its ancestors and its own. */
  label: string;
}

/** Pages whose name contains the text. Groups and help entries are not included. */
export function searchMenu(
  items: readonly MenuItem[],
  text: string,
  labelOf: (item: MenuItem) => string,
): MenuMatch[] {
  const wanted = text.trim().toLowerCase();
  const walk = (item: MenuItem, trail: string): MenuMatch[] => {
    const name = labelOf(item);
    const label = trail + name;
    const isMatch = item.enabled && item.path && name.toLowerCase().includes(wanted);
    const below = (item.submenus ?? []).flatMap((child) => walk(child, `${label} / `));
    return isMatch ? [{ item, label }, ...below] : below;
  };
  return items.flatMap((item) => walk(item, ''));
}
