import type { MenuItem } from './menuCatalog';
import { isReleasedAlongChain, isVisibleAlongChain } from './menuTree';
import type { PermissionCode } from './permissionCode';

/** What the session knows of the signed-in person's rights. */
export interface MenuAccess {
  isMenuVisible(menuKey: string): boolean;
  hasPermission(code: PermissionCode): boolean;
  hasFunctionAccess(functionKey: string): boolean;
}

/** Whether the person may open an entry. Codes are the entry's own; visibility and release come from above too. */
export function isMenuItemAllowed(item: MenuItem, access: MenuAccess): boolean {
  const { menuKey, permissionCode, permissionAny = [], featureKey } = item;
  return (
    isVisibleAlongChain(menuKey, access.isMenuVisible) &&
    (!permissionCode || access.hasPermission(permissionCode)) &&
    (permissionAny.length === 0 || permissionAny.some(access.hasPermission)) &&
    isReleasedAlongChain(menuKey, access.hasFunctionAccess) &&
    (!featureKey || access.hasFunctionAccess(featureKey))
  );
}

/** Whether a menu lists an entry: one that is closed itself still counts while something below it is open. */
export function isMenuItemShown(item: MenuItem, access: MenuAccess): boolean {
  const isGroup = !item.path && !item.externalUrl;
  if ((isGroup || item.enabled) && isMenuItemAllowed(item, access)) return true;
  return (item.submenus ?? []).some((child) => isMenuItemShown(child, access));
}
