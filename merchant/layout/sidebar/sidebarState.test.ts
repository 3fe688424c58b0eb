import { expect, test } from 'vitest';
import { HIDDEN_SIDEBAR, nextSidebar, type SidebarEvent } from './sidebarState';

test.each<[string, SidebarEvent[], string]>([
  ['comes out as icons', ['enter'], 'mini'],
  ['goes after a while', ['enter', 'leave'], 'mini, hides'],
  ['stays for somebody who came back in time', ['enter', 'expand', 'leave', 'enter'], 'mini'],
  ['is gone when nobody did', ['enter', 'leave', 'dismiss'], 'hidden'],
  ['opens from the strip at once', ['expand'], 'full'],
  ['shrinks when the mouse leaves', ['expand', 'leave'], 'mini, hides'],
  ['shrinks by its button', ['expand', 'collapse'], 'mini, hides'],
  ['hides behind a followed link, also under the mouse', ['expand', 'navigate', 'leave'], 'hidden'],
  ['stays for its open menu', ['expand', 'hold', 'leave'], 'full'],
  ['waits again once the menu is closed', ['expand', 'hold', 'leave', 'release'], 'full, hides'],
])('%s', (_, events, expected) => {
  const { view, hides } = events.reduce(nextSidebar, HIDDEN_SIDEBAR);
  expect(hides ? `${view}, hides` : view).toBe(expected);
});
