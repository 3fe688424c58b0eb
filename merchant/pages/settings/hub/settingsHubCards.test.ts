import { expect, test } from 'vitest';
import type { MenuAccess } from '../../../frame/menuAccess';
import { openSettings } from './settingsHubCards';

const access = (rights: readonly string[], hidden: readonly string[] = []): MenuAccess => ({
  isMenuVisible: (key) => !hidden.includes(key),
  hasPermission: (code) => rights.includes(code),
  hasFunctionAccess: () => true,
});

test.each<[string, MenuAccess, string[]]>([
  ['without a right there are none', access([]), []],
  ['a right opens its own pages', access(['feature.courier_management']), ['/settings/couriers']],
  [
    'a hidden group is left out with all that is in it',
    access(['feature.courier_management', 'feature.contact_sub_status'], ['SETUP_ALL']),
    ['/settings/contact-sub-statuses'],
  ],
])('%s', (_, rights, paths) => {
  const groups = openSettings(rights, {});
  expect(groups.flatMap(({ submenus = [] }) => submenus.map(({ path }) => path))).toEqual(paths);
});
