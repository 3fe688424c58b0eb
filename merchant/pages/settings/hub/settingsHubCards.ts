import type { Icon } from '@tabler/icons-react';
import IconRocket from '@tabler/icons-react/icons/IconRocket';
import IconShieldLock from '@tabler/icons-react/icons/IconShieldLock';
import IconToggleRight from '@tabler/icons-react/icons/IconToggleRight';
import IconUserCog from '@tabler/icons-react/icons/IconUserCog';
import { NEW_UPDATE_FUNCTION_KEY } from '../../../frame/functionKeys';
import { isMenuItemAllowed, type MenuAccess } from '../../../frame/menuAccess';
import { MENU_CATALOG, type MenuItem } from '../../../frame/menuCatalog';
import { isReleasedAlongChain, isVisibleAlongChain, sortMenuByPosition } from '../../../frame/menuTree';
import type { PermissionCode } from '../../../frame/permissionCode';
import type { SessionClaims } from '../../../frame/session';
import type { TextKey } from '../../../frame/textKey';

/** A card is only shown if all of its conditions are met. */
interface SettingsCard {
  path: string;
  titleKey: TextKey;
  descriptionKey: TextKey;
  icon: Icon;
  menuKey?: string;
  permission?: PermissionCode;
  featureKey?: string;
  founderOnly?: boolean;
}

export const SETTINGS_HUB_CARDS: readonly SettingsCard[] = [
  {
    path: '/settings/security',
    titleKey: 'nav.security',
    descriptionKey: 'settings.securityDescription',
    icon: IconShieldLock,
    menuKey: 'BUSINESS.security',
    permission: 'feature.hrm_manager',
  },
  {
    path: '/settings/roles',
    titleKey: 'nav.hrm',
    descriptionKey: 'settings.rolesDescription',
    icon: IconUserCog,
    menuKey: 'BUSINESS.hrm',
    permission: 'feature.hrm_manager',
  },
  {
    path: '/settings/function-controller',
    titleKey: 'functionController.title',
    descriptionKey: 'settings.functionControllerDescription',
    icon: IconToggleRight,
    founderOnly: true,
  },
  {
    path: '/settings/new-update',
    titleKey: 'newUpdate.title',
    descriptionKey: 'settings.newUpdateDescription',
    icon: IconRocket,
    founderOnly: true,
    featureKey: NEW_UPDATE_FUNCTION_KEY,
  },
];

export function isCardAccessible(card: SettingsCard, session: MenuAccess & { claims: SessionClaims | null }) {
  const { menuKey, permission, featureKey, founderOnly } = card;
  return (
    (!founderOnly || session.claims?.role === 'founder') &&
    (!menuKey ||
      (isVisibleAlongChain(menuKey, session.isMenuVisible) &&
        isReleasedAlongChain(menuKey, session.hasFunctionAccess))) &&
    (!featureKey || session.hasFunctionAccess(featureKey)) &&
    (!permission || session.hasPermission(permission))
  );
}

const GROUPS = ['SETUP_ALL', 'BUSINESS_SETTINGS'];

/** The settings in the sidebar that the user may open, in the sidebar's order. */
export function accessibleSettings(
  access: MenuAccess,
  positions: Readonly<Record<string, number>>,
): MenuItem[] {
  const isOpen = (item: MenuItem) =>
    item.path !== undefined && item.enabled && isMenuItemAllowed(item, access);
  return sortMenuByPosition(MENU_CATALOG, positions)
    .filter(({ menuKey }) => GROUPS.includes(menuKey))
    .map((group) => ({ ...group, submenus: (group.submenus ?? []).filter(isOpen) }))
    .filter(({ submenus }) => submenus.length > 0);
}
