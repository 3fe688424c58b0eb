import type { TFunction } from 'i18next';
import { expandMenuKeyAliases } from '../../../frame/menuAliases';
import { MENU_CATALOG, type MenuItem } from '../../../frame/menuCatalog';
import {
  findMenuItem,
  flattenMenu,
  isVisibleAlongChain,
  menuAncestors,
  sortMenuByPosition,
} from '../../../frame/menuTree';
import type { MenuVisibilityRow } from '../../../frame/session';

/** Represents the buttons in the sidebar that open the other products. */
export const PRODUCT_SWITCH_ENTRY: MenuItem = {
  menuKey: 'PRODUCT_SWITCH',
  labelKey: 'nav.productSwitch',
  permissionCode: 'feature.product_switch',
  enabled: true,
  icon: 'apps',
};

const ENTRIES = [PRODUCT_SWITCH_ENTRY, ...MENU_CATALOG];

/** The menu settings of the whole company, or those of a role, which override them. */
export interface MenuScope {
  /** In the order of the sidebar. */
  entries: readonly MenuItem[];
  /** An entry that is missing counts as visible. */
  visibleByKey: Readonly<Record<string, boolean>>;
  /** Entries for which the role has a row of its own. */
  overridden: ReadonlySet<string>;
  /** Rows of exactly this scope. */
  ownRows: Readonly<Record<string, boolean>>;
}

const visibilityOf = (rows: readonly MenuVisibilityRow[]) =>
  Object.fromEntries(
    rows.flatMap(({ menu_key, visible }) => (visible === null ? [] : [[menu_key, visible]])),
  );

export function readMenuScope(rows: readonly MenuVisibilityRow[], roleId: number | null): MenuScope {
  const companyRows = rows.filter(({ role_id }) => role_id == null);
  const roleRows = roleId === null ? [] : rows.filter(({ role_id }) => role_id === roleId);
  const [forCompany, forRole] = [visibilityOf(companyRows), visibilityOf(roleRows)];

  const visibleByKey: Record<string, boolean> = {};
  for (const { menuKey } of flattenMenu(ENTRIES)) {
    const keys = expandMenuKeyAliases(menuKey);
    const decided = [forRole, forCompany].flatMap((stored) => keys.map((key) => stored[key]));
    const visible = decided.find((value) => value !== undefined);
    if (visible !== undefined) visibleByKey[menuKey] = visible;
  }

  const positions = Object.fromEntries(
    [...companyRows, ...roleRows].flatMap(({ menu_key, position_override: position }) =>
      position === null ? [] : [[menu_key, position]],
    ),
  );
  return {
    entries: sortMenuByPosition(ENTRIES, positions),
    visibleByKey,
    overridden: new Set(Object.keys(forRole).map((key) => expandMenuKeyAliases(key)[0] ?? key)),
    ownRows: roleId === null ? forCompany : forRole,
  };
}

export const countRoleOverrides = (rows: readonly MenuVisibilityRow[]) =>
  rows.filter(({ role_id, visible }) => role_id != null && visible !== null).length;

type Visibility = Pick<MenuScope, 'visibleByKey'>;

export const isShown = (menuKey: string, { visibleByKey }: Visibility) =>
  isVisibleAlongChain(menuKey, (key) => visibleByKey[key] !== false);

/** Counts the visible entries, including all of their children. */
export function countShown(entries: readonly MenuItem[], scope: Visibility): { shown: number; all: number } {
  const all = flattenMenu(entries);
  return { shown: all.filter(({ menuKey }) => isShown(menuKey, scope)).length, all: all.length };
}

/** Hidden parents of an entry, from the top level down. */
export const hiddenAncestors = (menuKey: string, { visibleByKey }: Visibility) =>
  menuAncestors(menuKey).filter((key) => visibleByKey[key] === false);

/** The keys to make visible for an entry: its own and those of its hidden parents, with all of their aliases. */
export function keysToShow(menuKey: string, scope: Visibility): string[] {
  const isEntry = menuKey === PRODUCT_SWITCH_ENTRY.menuKey || findMenuItem(menuKey) !== null;
  if (!isEntry) return [menuKey];
  return [...new Set([...hiddenAncestors(menuKey, scope), menuKey].flatMap(expandMenuKeyAliases))];
}

/** The key to hide for an entry: its own, unless a stored row for one of its aliases takes precedence. */
export function keyToHide(menuKey: string, { ownRows }: Pick<MenuScope, 'ownRows'>): string {
  const names = expandMenuKeyAliases(menuKey);
  return names.slice(0, names.indexOf(menuKey)).find((name) => ownRows[name]) ?? menuKey;
}

/** Whether the entry or one of its children matches. The query has to be trimmed and lower-case. */
export const menuItemMatches = (item: MenuItem, query: string, t: TFunction): boolean =>
  flattenMenu([item]).some(({ labelKey, menuKey }) =>
    [t(labelKey), menuKey].some((text) => text.toLowerCase().includes(query)),
  );
