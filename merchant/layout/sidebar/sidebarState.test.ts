import { expect, test } from 'vitest';
import { HIDDEN_SIDEBAR, nextSidebar, type SidebarEvent } from './sidebarState';

test.each<[string, SidebarEvent[], string]>([
  ['shows icons when the mouse enters', ['enter'], 'mini'],
  ['hides some time after the mouse has left', ['enter', 'leave'], 'mini, hides'],
  ['stays if the mouse returns in time', ['enter', 'expand', 'leave', 'enter'], 'mini'],
  ['hides if the mouse does not return', ['enter', 'leave', 'dismiss'], 'hidden'],
  ['opens fully when expanded', ['expand'], 'full'],
  ['shrinks to icons when the mouse leaves', ['expand', 'leave'], 'mini, hides'],
  ['shrinks to icons by its button', ['expand', 'collapse'], 'mini, hides'],
  ['hides after navigation, even under the mouse', ['expand', 'navigate', 'leave'], 'hidden'],
  ['stays open while one of its menus is open', ['expand', 'hold', 'leave'], 'full'],
  ['hides later once that menu is closed', ['expand', 'hold', 'leave', 'release'], 'full, hides'],
])('the sidebar %s', (_, events, expected) => {
  const { view, hides } = events.reduce(nextSidebar, HIDDEN_SIDEBAR);
  expect(hides ? `${view}, hides` : view).toBe(expected);
});
