import { expect, test } from 'vitest';
import type { MenuAccess } from '../../../frame/menuAccess';
import { accessibleSettings } from './settingsHubCards';

const access = (rights: readonly string[], hidden: readonly string[] = []): MenuAccess => ({
  isMenuVisible: (key) => !hidden.includes(key),
  hasPermission: (code) => rights.includes(code),
  hasFunctionAccess: () => true,
});

test.each<[string, MenuAccess, string[]]>([
  ['shows no settings without permissions', access([]), []],
  [
    'shows the pages that a permission allows',
    access(['feature.courier_management']),
    ['/settings/couriers'],
  ],
  [
    'leaves out a hidden group with all its pages',
    access(['feature.courier_management', 'feature.contact_sub_status'], ['SETUP_ALL']),
    ['/settings/contact-sub-statuses'],
  ],
])('%s', (_, rights, paths) => {
  const groups = accessibleSettings(rights, {});
  expect(groups.flatMap(({ submenus = [] }) => submenus.map(({ path }) => path))).toEqual(paths);
});
