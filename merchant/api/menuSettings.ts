import type { TFunction } from 'i18next';
import { buildQuery, whenNotNull } from '../../common/office/calls/query';
import { expandMenuKeyAliases } from '../frame/menuAliases';
import type { MenuItem } from '../frame/menuCatalog';
import { findMenuItem, flattenMenu, isVisibleAlongChain, menuAncestors } from '../frame/menuTree';
import type { MenuVisibilityRow } from '../frame/session';
import type { TextKey } from '../frame/textKey';
import { del, get, put } from './request';

/** Which menu entries a company or one of its roles sees, and in which order. */

interface MenuRows {
  items: MenuVisibilityRow[];
}

/** `role_id` is null for the whole company. */
export const listMenuSettings = () => get<MenuRows>('/api/v1/menu/');
export const setMenuVisibility = (change: { keys: string[]; visible: boolean; role_id: number | null }) =>
  put('/api/v1/menu/bulk/', change);
export const clearMenuOverride = (menuKey: string, roleId?: number | null) =>
  del(`/api/v1/menu/${encodeURIComponent(menuKey)}/${buildQuery({ role_id: whenNotNull(roleId) })}`);
export const setMenuPositions = (order: { ordered_keys: string[]; role_id: number | null }) =>
  put<MenuRows>('/api/v1/menu/positions/', order);

/** Stands for the sidebar's buttons that open the other products. No dictionary has its label, so it shows as it is. */
export const PRODUCT_SWITCH_ENTRY: MenuItem = {
  menuKey: 'PRODUCT_SWITCH',
  labelKey: 'Product switch' as TextKey,
  permissionCode: 'feature.product_switch',
  enabled: true,
  icon: 'apps',
};

/** By menu key; an entry that is missing counts as visible. */
type VisibleByKey = Readonly<Record<string, boolean>>;

const descendants = ({ submenus = [] }: MenuItem) => flattenMenu(submenus);

/** Whether the entry or anything below it has the query, trimmed and in small letters, in its label or key. */
export const menuItemMatches = (item: MenuItem, query: string, t: TFunction): boolean =>
  [item, ...descendants(item)].some(({ labelKey, menuKey }) =>
    [t(labelKey), menuKey].some((text) => text.toLowerCase().includes(query)),
  );

export const isMenuChainVisible = (menuKey: string, visibleByKey: VisibleByKey) =>
  isVisibleAlongChain(menuKey, (key) => visibleByKey[key] !== false);
export const countMenuDescendants = (item: MenuItem) => descendants(item).length;
export const countVisibleDescendants = (item: MenuItem, visibleByKey: VisibleByKey) =>
  descendants(item).filter(({ menuKey }) => isMenuChainVisible(menuKey, visibleByKey)).length;

/** From the top down. */
export const hiddenAncestors = (menuKey: string, visibleByKey: VisibleByKey) =>
  menuAncestors(menuKey).filter((key) => visibleByKey[key] === false);

/** Showing an entry shows what hides it from above too, under every key that names it; hiding is one key. */
export function keysToReveal(menuKey: string, visible: boolean, visibleByKey: VisibleByKey): string[] {
  const isEntry = menuKey === PRODUCT_SWITCH_ENTRY.menuKey || findMenuItem(menuKey) !== null;
  if (!visible || !isEntry) return [menuKey];
  return [...new Set([...hiddenAncestors(menuKey, visibleByKey), menuKey].flatMap(expandMenuKeyAliases))];
}

export const orderMenuChildren = (children: readonly MenuItem[], order?: readonly string[]) =>
  order?.flatMap((key) => children.filter(({ menuKey }) => menuKey === key)) ?? children;
