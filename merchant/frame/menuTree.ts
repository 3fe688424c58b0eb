import { MENU_CATALOG, type MenuItem } from './menuCatalog';

type Tree = readonly MenuItem[];

export function findMenuPath(
  tree: Tree,
  menuKey: string,
  ancestors: readonly string[] = [],
): { item: MenuItem; ancestors: readonly string[] } | null {
  for (const item of tree) {
    if (item.menuKey === menuKey) return { item, ancestors };
    const below = findMenuPath(item.submenus ?? [], menuKey, [...ancestors, item.menuKey]);
    if (below) return below;
  }
  return null;
}

export const findMenuItem = (menuKey: string, tree: Tree = MENU_CATALOG) =>
  findMenuPath(tree, menuKey)?.item ?? null;

/** Keys of the entries above, top first. */
export const menuAncestors = (menuKey: string, tree: Tree = MENU_CATALOG) =>
  findMenuPath(tree, menuKey)?.ancestors ?? [];

/** All entries in a flat list, parents first. */
export const flattenMenu = (tree: Tree): MenuItem[] =>
  tree.flatMap((item) => [item, ...flattenMenu(item.submenus ?? [])]);

/** The entries that are also tabs in the header. */
export const collectHeaderTabs = (tree: Tree = MENU_CATALOG) =>
  flattenMenu(tree).filter(({ headerTab }) => headerTab);

export const menuFunctionKey = (menuKey: string) => `menu.${menuKey}`;

/** The key, then its ancestors from the top. */
export const menuChain = (menuKey: string, tree: Tree = MENU_CATALOG) => [
  menuKey,
  ...menuAncestors(menuKey, tree),
];

/** An entry is only visible if all its ancestors are. */
export const isVisibleAlongChain = (
  menuKey: string,
  isMenuVisible: (key: string) => boolean,
  tree: Tree = MENU_CATALOG,
) => menuChain(menuKey, tree).every(isMenuVisible);

export const isReleasedAlongChain = (
  menuKey: string,
  hasFunctionAccess: (key: string) => boolean,
  tree: Tree = MENU_CATALOG,
) => menuChain(menuKey, tree).every((key) => hasFunctionAccess(menuFunctionKey(key)));

/**
 * Sorts each level of the menu in the company's order. Entries without a position of their own have 10, 20, 30 and so
 * on, so that a single number can move an entry between two others.
 */
export function sortMenuByPosition(items: Tree, positions: Readonly<Record<string, number>>): MenuItem[] {
  return items
    .map((item, index) => {
      const position: unknown = positions[item.menuKey];
      return { item, weight: typeof position === 'number' ? position : (index + 1) * 10 };
    })
    .sort((one, other) => one.weight - other.weight)
    .map(({ item }) =>
      item.submenus ? { ...item, submenus: sortMenuByPosition(item.submenus, positions) } : item,
    );
}
