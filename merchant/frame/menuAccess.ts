import type { MenuItem } from './menuCatalog';
import { isReleasedAlongChain, isVisibleAlongChain } from './menuTree';
import type { PermissionCode } from './permissionCode';

/** The signed-in user's access rights. */
export interface MenuAccess {
  isMenuVisible(menuKey: string): boolean;
  hasPermission(code: PermissionCode): boolean;
  hasFunctionAccess(functionKey: string): boolean;
}

/**
 * Whether the user may open an entry. Visibility and release also depend on its ancestors, permission codes don't.
 */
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

/** Whether a menu shows an entry: also if the user can only open one of its descendants. */
export function isMenuItemShown(item: MenuItem, access: MenuAccess): boolean {
  const isGroup = !item.path && !item.externalUrl;
  if ((isGroup || item.enabled) && isMenuItemAllowed(item, access)) return true;
  return (item.submenus ?? []).some((child) => isMenuItemShown(child, access));
}
