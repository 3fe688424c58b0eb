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

export const menuFunctionKey = (menuKey: string) => `menu.${menuKey}`;

/** The key, then its ancestors from the top. */
export const menuChain = (menuKey: string, tree: Tree = MENU_CATALOG) => [
  menuKey,
  ...menuAncestors(menuKey, tree),
];

/** An entry is open only when all that lies above it is open too. */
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
