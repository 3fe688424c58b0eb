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

/** Stands for the sidebar's buttons that open the other products. */
export const PRODUCT_SWITCH_ENTRY: MenuItem = {
  menuKey: 'PRODUCT_SWITCH',
  labelKey: 'nav.productSwitch',
  permissionCode: 'feature.product_switch',
  enabled: true,
  icon: 'apps',
};

const ENTRIES = [PRODUCT_SWITCH_ENTRY, ...MENU_CATALOG];

/** What is stored for the whole company, or for one of its roles on top of that. */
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

/** How many of the entries, with all below them, are shown. */
export function countShown(entries: readonly MenuItem[], scope: Visibility): { shown: number; all: number } {
  const all = flattenMenu(entries);
  return { shown: all.filter(({ menuKey }) => isShown(menuKey, scope)).length, all: all.length };
}

/** From the top down. */
export const hiddenAncestors = (menuKey: string, { visibleByKey }: Visibility) =>
  menuAncestors(menuKey).filter((key) => visibleByKey[key] === false);

/** Showing an entry shows what hides it from above too, under every key that names it. */
export function keysToShow(menuKey: string, scope: Visibility): string[] {
  const isEntry = menuKey === PRODUCT_SWITCH_ENTRY.menuKey || findMenuItem(menuKey) !== null;
  if (!isEntry) return [menuKey];
  return [...new Set([...hiddenAncestors(menuKey, scope), menuKey].flatMap(expandMenuKeyAliases))];
}

/** Hiding is one key: the entry's own, unless a row that was stored under another of its names comes before it. */
export function keyToHide(menuKey: string, { ownRows }: Pick<MenuScope, 'ownRows'>): string {
  const names = expandMenuKeyAliases(menuKey);
  return names.slice(0, names.indexOf(menuKey)).find((name) => ownRows[name]) ?? menuKey;
}

/** Whether the entry or anything below it has the query, trimmed and in small letters, in its label or key. */
export const menuItemMatches = (item: MenuItem, query: string, t: TFunction): boolean =>
  flattenMenu([item]).some(({ labelKey, menuKey }) =>
    [t(labelKey), menuKey].some((text) => text.toLowerCase().includes(query)),
  );
